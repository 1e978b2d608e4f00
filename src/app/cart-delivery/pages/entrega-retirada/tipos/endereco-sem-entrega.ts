/** The question about an address that nothing is delivered to. Each page names its own way on beside the pick-up. */
export const ENDERECO_SEM_ENTREGA = {
  title: 'Não realizamos entrega no endereço selecionado!',
  subTitle: 'Por favor, adicione outro endereço válido para entrega, ou, se preferir, altere para fazer a retirada.',
  buttonCancelText: 'Fazer Retirada na Loja',
};
