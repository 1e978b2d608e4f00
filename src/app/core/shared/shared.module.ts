/*
 * Bundles a directive and the pipes that templates share, so that one import makes them available
 * together with Angular's `CommonModule`. The list `shared` feeds both the imports and the exports
 * of the module, so an entry added there reaches the templates of whatever imports `SharedModule`.
 */
import { CommonModule } from '@angular/common';
import { NgModule } from '@angular/core';
import { GoBackDirective } from '@app/core/shared/go-back.directive';
import { DesktopTextPipe } from '@app/core/shared/pipes/desktop-text.pipe';
import { IsOfertaComDescontoSimplesPipe } from '@app/core/shared/pipes/is-oferta-com-desconto-simples.pipe';
import { IsOnlyOneEnablePipe } from '@app/core/shared/pipes/is-only-one-enable.pipe';
import { MostraPrecoUnidadeProdutoPipe } from '@app/core/shared/pipes/mostra-preco-unidade-produto.pipe';
import { PagamentoTextoPipe } from '@app/core/shared/pipes/pagamento-texto.pipe';
import { ParcelasTextoPipe } from '@app/core/shared/pipes/parcelas-texto.pipe';
import { QtdItensProdutosPipe } from '@app/core/shared/pipes/qtd-itens-produtos.pipe';
import { QuantidadeMaximaProdutoPipe } from '@app/core/shared/pipes/quantidade-maxima-produto.pipe';
import { QuantidadeProdutoPipe } from '@app/core/shared/pipes/quantidade-produto.pipe';
import { QuantidadeUnidadeDiferenteProdutoPipe } from '@app/core/shared/pipes/quantidade-unidade-diferente-produto.pipe';
import { ReplaceVariablesPipe } from '@app/core/shared/pipes/replace-variables.pipe';
import { UnidadeDiferentePipe } from '@app/core/shared/pipes/unidade-diferente.pipe';
import { UnidadePrecoPipe } from '@app/core/shared/pipes/unidade-preco.pipe';
import { UnidadeSiglaPipe } from '@app/core/shared/pipes/unidade-sigla.pipe';
import { ValorFretePipe } from '@app/core/shared/pipes/valor-frete.pipe';
import { ValidationMessagesPipe } from '@app/core/shared/validation-messages.pipe';

/**
 * Angular takes a directive or pipe in `imports` only if it is standalone. One that isn't would
 * have to be declared in a module instead.
 */
const shared = [
  GoBackDirective,
  ValidationMessagesPipe,
  DesktopTextPipe,
  IsOfertaComDescontoSimplesPipe,
  IsOnlyOneEnablePipe,
  MostraPrecoUnidadeProdutoPipe,
  PagamentoTextoPipe,
  ParcelasTextoPipe,
  QtdItensProdutosPipe,
  QuantidadeMaximaProdutoPipe,
  QuantidadeProdutoPipe,
  QuantidadeUnidadeDiferenteProdutoPipe,
  ReplaceVariablesPipe,
  UnidadeDiferentePipe,
  UnidadePrecoPipe,
  UnidadeSiglaPipe,
  ValorFretePipe,
];

/**
 * A module may export a standalone pipe only if it imports it too, hence `shared` on both sides.
 * Another module such as `CommonModule` can be exported without that.
 */
@NgModule({ imports: shared, exports: [CommonModule, ...shared] })
export class SharedModule {}
