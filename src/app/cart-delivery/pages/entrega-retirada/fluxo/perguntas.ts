/**
 * Holds the Portuguese texts of the delivery page's dialogs, keyed by the situation that calls for
 * them. `LojaAutonomaService` passes `perderCarrinho` and `cancelarCompra` to
 * `DialogService.perguntar` and goes on only if the answer is true, so the confirm label has to
 * name the choice that continues: in `cancelarCompra`, "Sim" gives up the open purchase and "Não"
 * keeps it. Entries without `buttonCancelText` only tell the customer what to do or what is wrong.
 * In `escolherLojaRetirada` and `lerQrCode` the cancel label offers another way to buy instead of
 * a plain refusal, so a generic "Cancelar" would hide that option.
 */
export const PERGUNTAS_ENTREGA = {
  cepNaoAtendido: { title: 'CEP não atendido', buttonConfirmText: 'Ok, entendi' },
  escolherEndereco: {
    title: 'Selecione um endereço de entrega',
    subTitle:
      'Você optou por receber a compra em casa mas não selecionou nenhum endereço. Por favor, selecione um endereço para receber sua compra.',
    buttonConfirmText: 'Ok, entendi!',
  },
  escolherLoja: {
    title: 'Selecione a loja para fazer a compra',
    subTitle: 'Por favor, selecione a loja que deseja fazer a sua compra.',
    buttonConfirmText: 'Selecionar loja',
  },
  escolherLojaRetirada: {
    title: 'Selecione uma loja para fazer a retirada',
    subTitle:
      'Você optou por fazer a retirada da compra, mas não selecionou a loja desejada. Por favor, selecione a loja que deseja fazer a retirada ou opte por receber em casa.',
    buttonConfirmText: 'Selecionar loja',
    buttonCancelText: 'Receber em casa',
  },
  trocarEndereco: {
    title: 'Atenção',
    subTitle: 'Você fez a troca do endereço que deseja receber sua compra, deseja confirmar essa alteração?',
    buttonConfirmText: 'Sim',
    buttonCancelText: 'Cancelar',
  },
  sairDaLojaAutonoma: {
    title: 'Atenção',
    subTitle: 'Deseja realmente sair da loja autônoma?',
    buttonConfirmText: 'Sim',
    buttonCancelText: 'Não',
  },
  trocarCd: {
    title: 'Atenção',
    subTitle:
      'A confirmação desta alteração pode acarretar em alterações nos preços dos produtos e na disponibilidade dos mesmos. Deseja continuar?',
    buttonConfirmText: 'Sim',
    buttonCancelText: 'Cancelar',
  },
  lerQrCode: {
    title: 'Leitura do QrCode da loja autônoma necessária!',
    subTitle:
      'Você optou por fazer a compra em uma loja autônoma, mas não realizou a leitura do QrCode. Por favor, escaneie o QrCode da loja ou faça a compra online.',
    buttonConfirmText: 'Fazer leitura do QrCode',
    buttonCancelText: 'Comprar online',
  },
  perderCarrinho: {
    title: 'Atenção',
    subTitle: 'Você irá perder o seu carrinho atual se continuar a mudança para loja autônoma',
    buttonConfirmText: 'Ok, entendi',
    buttonCancelText: 'Cancelar',
  },
  cancelarCompra: {
    title: 'Compra não finalizada',
    subTitle: 'Sua compra está em processo de finalização. Deseja cancelar a compra e prosseguir?',
    buttonConfirmText: 'Sim',
    buttonCancelText: 'Não',
  },
};
