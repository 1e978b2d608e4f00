/**
 * Returns the object that handles a device plugin's calls in a browser, for `vi.spyOn`. `vi.mock` doesn't work here:
 * test files share their modules, so a plugin that an earlier file has loaded can't be replaced any more.
 */
export const browserPlugin = async <Plugin extends object>(plugin: Plugin): Promise<Plugin> =>
  // A plugin is a proxy that passes every call on to the object behind it. So `valueOf` returns that object.
  (await plugin.valueOf()) as Plugin;

/** Raises a device plugin's event. The listeners have run once the promise resolves. */
export const raise = async (plugin: object, event: string, data?: unknown): Promise<void> =>
  (plugin as { notifyListeners(event: string, data: unknown): Promise<void> }).notifyListeners(event, data);
