/** A record of the app as it is sent in JSON: dates are texts. */
export type NoFio<Registro> = Registro extends Date
  ? string
  : Registro extends (infer Item)[]
    ? NoFio<Item>[]
    : Registro extends object
      ? { [Campo in keyof Registro]: NoFio<Registro[Campo]> }
      : Registro;

/** Returns a function that returns a new id at each call: `ultimo` + 1, `ultimo` + 2, and so on. */
export const contador = (ultimo: number) => () => ++ultimo;
