/** Where a purchase is made or paid. */
export const isCompra = (url: string): boolean => /^\/(resumo-compra|pagamento)\b/.test(url);
