/** The autonomous store whose code was read: the number that its address ends with. Other addresses give none. */
export const lojaDoQrCode = (texto: string): number | null =>
  Number.parseInt(new URL(texto).pathname.split('/').at(-1) ?? '', 10) || null;
