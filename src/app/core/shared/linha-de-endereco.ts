/** A template tag that writes an address in one line. Leaves out missing parts, each with the separator before it. */
export const linhaDeEndereco = (
  [, ...separadores]: TemplateStringsArray,
  ...[primeira, ...outras]: (string | null | undefined)[]
): string =>
  outras.reduce<string>(
    (linha, parte, n) => (parte ? linha + (linha && separadores[n]) + parte : linha),
    primeira ?? '',
  );
