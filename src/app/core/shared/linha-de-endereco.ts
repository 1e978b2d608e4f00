/** Writes an address, or a part of it: what is missing is left out, and its separator with it. */
export const linhaDeEndereco = (
  [, ...separadores]: TemplateStringsArray,
  ...[primeira, ...outras]: (string | null | undefined)[]
): string =>
  outras.reduce<string>(
    (linha, parte, n) => (parte ? linha + (linha && separadores[n]) + parte : linha),
    primeira ?? '',
  );
