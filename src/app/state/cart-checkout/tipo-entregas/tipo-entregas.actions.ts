import { createAction, props } from '@ngrx/store';
import { type HorariosEntrega } from '@app/core/api/clients/tipo-entrega-api.service';
import { type ApiError } from '@app/core/models/api';
import { type Horario, type TipoEntrega } from '@app/core/models/tipo-entrega';

export const TipoEntregasActions = {
  /** What was offered for another address or store. */
  resetTiposEntrega: createAction('[Simular Frete Page] Reset Tipos Entrega Store'),
  resetTiposEntregaSelecionada: createAction('[Resumo Compra Page] Reset Tipo Entrega Selecionada'),
  setFormaEntrega: createAction('[Tipo Entrega/Page] Set Forma Entrega', props<{ isEntrega: boolean }>()),

  /** How an exchange or a return is fetched. */
  getTipoEntregaPadrao: createAction(
    '[Troca Devolucao Page] Pegar tipo de entrega padrao',
    props<{ enderecoId: number; totalItens: number; compraId: number }>(),
  ),
  getTipoEntregaPadraoSuccess: createAction(
    '[TipoEntrega/API] Pegar tipo de entrega padrao Success',
    props<{ tipoEntrega: TipoEntrega[] }>(),
  ),
  getTipoEntregaPadraoFailure: createAction(
    '[TipoEntrega/API] Pegar tipo de entrega padrao Error',
    props<{ error: ApiError }>(),
  ),

  getTiposEntregasEndereco: createAction(
    '[TipoEntrega/API] Listar tipos de entrega disponiveis por endereco',
    props<{ showLoading: boolean }>(),
  ),
  getTiposEntregasEnderecoSuccess: createAction(
    '[TipoEntrega/API] Listar tipos de entrega disponiveis por endereco Success',
    props<{ tiposEntregas: TipoEntrega[] }>(),
  ),
  getTiposEntregasEnderecoFailure: createAction(
    '[TipoEntrega/API] Listar tipos de entrega disponiveis por endereco Error',
    props<{ error: ApiError }>(),
  ),
  /** Whether the selected type and its slots are still offered. */
  getTipoEntregaPagamento: createAction(
    '[TipoEntrega/API] Busca o  tipo de entrega selecionado na tela de pagamento',
    props<{ showLoading: boolean }>(),
  ),
  getTipoEntregaPagamentoSuccess: createAction(
    '[TipoEntrega/API] Busca o tipo de entrega selecionado na tela de pagamento Success',
    props<{ tipoEntregaId: number; tiposEntregas: TipoEntrega[] }>(),
  ),
  /** Without an answer: it says nothing about the slot. */
  getTipoEntregaPagamentoFailure: createAction(
    '[TipoEntrega/API] Busca o tipo de entrega selecionado na tela de pagamento Error',
    props<{ error: ApiError }>(),
  ),

  /** The way in which an open purchase is delivered. */
  getTipoEntrega: createAction(
    '[TipoEntrega] Get Tipo Entrega',
    props<{ tipoEntregaId: number; enderecoId: number; totalItens: number; compraId: number }>(),
  ),
  getTipoEntregaSuccess: createAction(
    '[TipoEntrega/API] Pegar Tipo Entrega Success',
    props<{ tiposEntregas: TipoEntrega[] }>(),
  ),
  getTipoEntregaFailure: createAction('[TipoEntrega/API] Pegar Tipo Entrega Error', props<{ error: ApiError }>()),

  selectTipoEntrega: createAction('[TipoEntrega] Select Tipo Entrega', props<{ tipoEntregaId: number }>()),
  selectHorarioTipoEntrega: createAction(
    '[TipoEntrega] Select Horario Tipo Entrega',
    props<{ horarioTipoEntrega: Horario }>(),
  ),

  getHorarios: createAction(
    '[Tipo Entrega/Page] Busca os horários',
    props<{
      fillialId: number;
      centroDistribuicaoId: number;
      tipoEntregaId: number | '';
      tipoEntregaSelecionado: TipoEntrega;
    }>(),
  ),
  /** `tipoEntregaId` says whose slots they are; without it they are the selected type's. */
  getHorariosSuccess: createAction(
    '[Tipo Entrega/Page] Busca os horários Success',
    props<{ horarios: HorariosEntrega; tipoEntregaId?: number }>(),
  ),
  getHorariosFailure: createAction('[Tipo Entrega/Page] Busca os horários Failure', props<{ error: ApiError }>()),
};
