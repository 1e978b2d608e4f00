/** In ms. A customer who presses again within this time hasn't seen yet what the first press has changed. */
export const TIME_TO_SEE = 400;
