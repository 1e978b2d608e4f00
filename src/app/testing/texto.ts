/**
 * Returns an element's text with blanks between the texts of its child nodes. `textContent` would join them without
 * blanks.
 */
export const texto = (elemento: Node): string =>
  [...elemento.childNodes]
    .map((no) => (no instanceof Text ? no.data : texto(no)))
    .join(' ')
    .replace(/\s+/g, ' ')
    .trim();
