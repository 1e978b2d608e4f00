/** What stands in for a visitor's address is no address of the store's: it has an id that nobody's has there. */
export const ID_DO_VISITANTE = 0;
