/** The id of the address that is made of a visitor's CEP. Saved addresses have ids from 1 on. */
export const ID_DO_VISITANTE = 0;
