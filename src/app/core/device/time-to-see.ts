/** Whoever presses again within it hasn't seen yet where the first press has led. */
export const TIME_TO_SEE = 400;
