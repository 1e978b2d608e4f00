/**
 * The object that answers a device plugin's calls in a browser, for `vi.spyOn`. Not `vi.mock`: test files share their
 * modules, so the first file that loads a plugin would decide for all.
 */
export const browserHalf = async <Plugin extends object>(plugin: Plugin): Promise<Plugin> =>
  // A plugin is a proxy: it passes `valueOf` on, too, and so returns that object.
  (await plugin.valueOf()) as Plugin;

/** Raises a device plugin's event. The listeners have run once the promise resolves. */
export const raise = async (plugin: object, event: string, data?: unknown): Promise<void> =>
  (plugin as { notifyListeners(event: string, data: unknown): Promise<void> }).notifyListeners(event, data);
