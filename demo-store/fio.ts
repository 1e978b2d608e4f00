/** A record of the app as it travels: its dates are texts. */
export type NoFio<Registro> = Registro extends Date
  ? string
  : Registro extends (infer Item)[]
    ? NoFio<Item>[]
    : Registro extends object
      ? { [Campo in keyof Registro]: NoFio<Registro[Campo]> }
      : Registro;

/** Numbers for new records, each kind in a range of its own. */
export const contador = (ultimo: number) => () => ++ultimo;
