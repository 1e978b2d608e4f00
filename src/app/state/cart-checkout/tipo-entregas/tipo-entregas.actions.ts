import { createAction, props } from '@ngrx/store';
import { type HorariosEntrega } from '@app/core/api/clients/tipo-entrega-api.service';
import { type ApiError } from '@app/core/models/api';
import { type Horario, type TipoEntrega } from '@app/core/models/tipo-entrega';

export const TipoEntregasActions = {
  /** Clears the delivery types on offer, and the chosen type and time slot. */
  resetTiposEntrega: createAction('[Simular Frete Page] Reset Tipos Entrega Store'),
  resetTiposEntregaSelecionada: createAction('[Resumo Compra Page] Reset Tipo Entrega Selecionada'),
  setFormaEntrega: createAction('[Tipo Entrega/Page] Set Forma Entrega', props<{ isEntrega: boolean }>()),

  /** Reads the ways in which the store can collect products that the customer exchanges or returns. */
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

  getTiposEntregasEndereco: createAction('[TipoEntrega/API] Listar tipos de entrega disponiveis por endereco'),
  getTiposEntregasEnderecoSuccess: createAction(
    '[TipoEntrega/API] Listar tipos de entrega disponiveis por endereco Success',
    props<{ tiposEntregas: TipoEntrega[] }>(),
  ),
  getTiposEntregasEnderecoFailure: createAction(
    '[TipoEntrega/API] Listar tipos de entrega disponiveis por endereco Error',
    props<{ error: ApiError }>(),
  ),

  selectTipoEntrega: createAction('[TipoEntrega] Select Tipo Entrega', props<{ tipoEntregaId: number }>()),
  selectHorarioTipoEntrega: createAction(
    '[TipoEntrega] Select Horario Tipo Entrega',
    props<{ horarioTipoEntrega: Horario }>(),
  ),
  /** Selects the delivery type and time slot of an open purchase, and reads the data of that type. */
  getTipoEntrega: createAction(
    '[TipoEntrega] Get Tipo Entrega',
    props<{ tipoEntregaId: number; horario: Horario | null }>(),
  ),

  /** Reads the selected delivery type again: the store may no longer offer it, or may offer other time slots. */
  getTipoEntregaPagamento: createAction('[TipoEntrega/API] Busca o  tipo de entrega selecionado na tela de pagamento'),
  /** `tiposEntregas` has only the selected delivery type, or is empty if the store no longer offers that type. */
  getTipoEntregaPagamentoSuccess: createAction(
    '[TipoEntrega/API] Busca o tipo de entrega selecionado na tela de pagamento Success',
    props<{ tipoEntregaId: number; tiposEntregas: TipoEntrega[] }>(),
  ),
  /** No clear answer: the app doesn't know whether the store still offers the selected delivery type. */
  getTipoEntregaPagamentoFailure: createAction(
    '[TipoEntrega/API] Busca o tipo de entrega selecionado na tela de pagamento Error',
    props<{ error: ApiError }>(),
  ),

  getHorarios: createAction('[Tipo Entrega/Page] Busca os horários'),
  getHorariosSuccess: createAction(
    '[Tipo Entrega/Page] Busca os horários Success',
    props<{ horarios: HorariosEntrega; tipoEntregaId: number }>(),
  ),
  getHorariosFailure: createAction('[Tipo Entrega/Page] Busca os horários Failure', props<{ error: ApiError }>()),
};
