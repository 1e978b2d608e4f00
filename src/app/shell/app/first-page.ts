/** The files with the code of one page. The build writes a list of these records into `index.html`. */
export interface PageCode {
  path: string;
  /** True if the route has `pathMatch: 'full'`. */
  isWhole: boolean;
  /** The page's own file, and the files that it imports. */
  files: string[];
}

/**
 * Finds the code that the router will load for a URL. That may be the code of several pages, because the router loads
 * each route whose path is the beginning of the URL.
 */
export function codeOf(pages: PageCode[], pathname: string): PageCode[] {
  // In a browser, "/" leads to "/loja". In the phone app it may lead to "/home", but there all code is on the device.
  const names = (pathname === '/' ? '/loja' : pathname).split('/').filter(Boolean);
  return pages.filter(({ path, isWhole }) => {
    const pattern = path.split('/').filter(Boolean);
    if (isWhole && pattern.length < names.length) return false;
    return pattern.every((name, at) => name === names[at] || (name.startsWith(':') && names[at]));
  });
}
