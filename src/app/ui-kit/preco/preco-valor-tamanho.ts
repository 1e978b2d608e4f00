/**
 * Maps size names to text classes; the type of the same name accepts the classes, not the keys.
 */
export const PrecoValorTamanho = {
  XS2: 'text-2xs',
  TINY: 'text-tiny',
  XS: 'text-xs',
  SM: 'text-sm',
  BASE: 'text-base',
  LG: 'text-lg',
  XL: 'text-xl',
  XL2: 'text-2xl',
  XL3: 'text-3xl',
  XL4: 'text-4xl',
} as const;
export type PrecoValorTamanho = (typeof PrecoValorTamanho)[keyof typeof PrecoValorTamanho];
