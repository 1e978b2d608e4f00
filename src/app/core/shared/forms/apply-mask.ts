/** Puts digits into a mask: each "0" takes the next one, and what stands between comes as they reach it. */
export const applyMask = (digits: string, mask: string): string => {
  let next = 0;
  let text = '';
  for (const place of mask) {
    if (next === digits.length) break;
    text += place === '0' ? digits[next++] : place;
  }
  return text;
};
