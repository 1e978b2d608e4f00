/** An element's text with blanks between its parts, which `textContent` would join. */
export const texto = (elemento: Node): string =>
  [...elemento.childNodes]
    .map((no) => (no instanceof Text ? no.data : texto(no)))
    .join(' ')
    .replace(/\s+/g, ' ')
    .trim();
