/**
 * `tsconfig.app.json` leaves out the methods that came to browsers after 2022: customers with an old phone or Windows 7
 * can't update theirs. These two came with ES2023, but Chrome has had them since 97, Safari since 15.4.
 */
interface ReadonlyArray<T> {
  findLast(predicate: (value: T, index: number) => unknown): T | undefined;
  findLastIndex(predicate: (value: T, index: number) => unknown): number;
}

interface Array<T> {
  findLast(predicate: (value: T, index: number) => unknown): T | undefined;
  findLastIndex(predicate: (value: T, index: number) => unknown): number;
}
