import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';
import { LOGINS } from '@app/state/catalogue-customer/cliente/logins';

/**
 * Actions that put off the choice between the visitor's cart and the customer's own. Until the customer has chosen, the
 * app uses the customer's own cart.
 */
export const ADIAMENTOS = [
  ClienteActions.getClienteFailure,
  CarrinhoActions.situacaoCarrinhoSessaoClienteFailure,
  CarrinhoActions.adiarEscolha,
  CarrinhoActions.manterCarrinhoAnonimoFailure,
  CarrinhoActions.manterCarrinhoClienteFailure,
] as const;

/** Actions after which the cart in the state may no longer be the customer's present cart: it has to be read again. */
export const OUTRO_CARRINHO = [
  ...LOGINS,
  ...ADIAMENTOS,
  CarrinhoActions.manterCarrinhoClienteSuccess,
  CarrinhoActions.manterCarrinhoAnonimoSuccess,
  CentroDistribuicaoActions.migrarCdSuccess,
  CentroDistribuicaoActions.setCdDoCarrinhoSuccess,
  CompraEmProcessoActions.continuarComprandoSuccess,
] as const;
