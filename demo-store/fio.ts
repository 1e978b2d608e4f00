/** A record of the app as it is sent in JSON: dates are texts. */
export type NoFio<Registro> = Registro extends Date
  ? string
  : Registro extends (infer Item)[]
    ? NoFio<Item>[]
    : Registro extends object
      ? { [Campo in keyof Registro]: NoFio<Registro[Campo]> }
      : Registro;

export const contador = (ultimo: number) => () => ++ultimo;
