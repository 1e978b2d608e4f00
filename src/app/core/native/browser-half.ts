/**
 * What answers for a device plugin in a browser, for tests to spy on. (`vi.mock` fails here: test files share their
 * modules, so the first file to load a plugin decides for all.)
 */
export const browserHalf = async <Plugin extends object>(plugin: Plugin): Promise<Plugin> =>
  // A plugin passes every call on to its browser half, this one too.
  (await plugin.valueOf()) as Plugin;
