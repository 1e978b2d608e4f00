/** A page's code, as the build has found it in the finished app. */
export interface PageCode {
  /** The route's path. */
  path: string;
  /** The route has `pathMatch: 'full'`. */
  isWhole: boolean;
  /** Its own file, and what that imports. */
  files: string[];
}

/** What the router will fetch for this address: it looks into each route that the address begins with. */
export function codeOf(pages: PageCode[], address: string): PageCode[] {
  // The omnichannel home is the phone app's, which has all its code on the device.
  const names = (address === '/' ? '/loja' : address).split('/').filter(Boolean);
  return pages.filter(({ path, isWhole }) => {
    const pattern = path.split('/').filter(Boolean);
    if (isWhole && pattern.length < names.length) return false;
    return pattern.every((name, at) => name === names[at] || (name.startsWith(':') && names[at]));
  });
}
