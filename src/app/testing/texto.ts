/** An element's text with blanks between its parts, which CSS puts on separate lines. */
export const texto = (elemento: Node): string =>
  [...elemento.childNodes]
    .map((no) => (no instanceof Text ? no.data : texto(no)))
    .join(' ')
    .replace(/\s+/g, ' ')
    .trim();
