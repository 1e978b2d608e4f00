/** In ms. A customer who presses again so soon hasn't seen yet what the first press has changed. */
export const TIME_TO_SEE = 400;
