/** The id of the address that consists of a visitor's CEP. The store's own ids begin at 1. */
export const ID_DO_VISITANTE = 0;
