/**
 * Names the text "pix" once, as both a value and a type.
 */
export const BandeiraEnum = {
  PIX: 'pix',
} as const;
export type BandeiraEnum = (typeof BandeiraEnum)[keyof typeof BandeiraEnum];
