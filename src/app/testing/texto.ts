/** What an element says, with a blank between its parts: the style puts them on lines of their own. */
export const texto = (elemento: Node): string =>
  [...elemento.childNodes]
    .map((no) => (no instanceof Text ? no.data : texto(no)))
    .join(' ')
    .replace(/\s+/g, ' ')
    .trim();
