/**
 * What answers for a device plugin in a browser, for tests to spy on. (`vi.mock` fails here: test files share their
 * modules, so the first file to load a plugin decides for all.)
 */
export const browserHalf = async <Plugin extends object>(plugin: Plugin): Promise<Plugin> =>
  // A plugin passes every call on to its browser half, this one too.
  (await plugin.valueOf()) as Plugin;

/** Raises an event of a device plugin, for tests; the listeners have run once this resolves. */
export const raise = async (plugin: object, event: string, data?: unknown): Promise<void> =>
  (plugin as { notifyListeners(event: string, data: unknown): Promise<void> }).notifyListeners(event, data);
