import { askBeforeStepBack } from '@app/core/navigation/ask-before-step-back';

/** Asks before a step back leaves the payment, because the purchase then becomes a cart again. */
export const ConfirmacaoSaidaPagamentoGuard = askBeforeStepBack;
