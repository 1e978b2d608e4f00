import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type CodigoPromocional, type Desconto } from '@app/core/models/desconto';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { vemDoCodigo } from '@app/state/cart-checkout/descontos/codigo-promocional';
import { DescontoActions } from '@app/state/cart-checkout/descontos/desconto.actions';

export const descontoFeatureKey = 'desconto';

interface DescontoData {
  codigoPromocional: CodigoPromocional;
  descontos: EntityState<Desconto>;
}

export interface DescontoState extends BaseState<DescontoData, string | null> {
  /** A code is being checked. The status alone doesn't tell: other answers set it too. */
  validandoCodigo: boolean;
  /** What the purchase is granted couldn't be read. */
  naoLidos: boolean;
}

export const descontoAdapter = createEntityAdapter<Desconto>({ selectId: ({ id }) => id ?? 0 });

const semCodigo: CodigoPromocional = { codigo: null, descontosCodigoPromocional: [], descontoFrete: 0 };

export const initialDescontoState: DescontoState = {
  data: { codigoPromocional: semCodigo, descontos: descontoAdapter.getInitialState() },
  validandoCodigo: false,
  naoLidos: false,
  status: RequestStatus.PENDING,
  error: null,
};

const comDados = (state: DescontoState, data: Partial<DescontoData>): DescontoState => ({
  ...state,
  data: { ...state.data, ...data },
  status: RequestStatus.SUCCESS,
  error: null,
});

const comErro = (state: DescontoState, { error }: { error: ApiError }): DescontoState => ({
  ...state,
  status: RequestStatus.ERROR,
  error: error.message ?? null,
});

const emMaiusculas = (codigo: string | null) => codigo?.toUpperCase() ?? null;

const semDescontosDoCodigo = ({ data }: DescontoState, codigo: string | null) =>
  descontoAdapter.removeMany(vemDoCodigo(codigo), data.descontos);

export const descontoReducer = createReducer(
  initialDescontoState,
  // Each of them may change what is paid: the payment waits for the answer.
  on(
    DescontoActions.getDescontos,
    DescontoActions.getDescontosCompra,
    DescontoActions.validarCodigo,
    (state): DescontoState => ({ ...state, status: RequestStatus.LOADING, error: null }),
  ),
  on(DescontoActions.validarCodigo, (state): DescontoState => ({ ...state, validandoCodigo: true })),
  on(
    DescontoActions.codigoValido,
    DescontoActions.codigoInvalido,
    DescontoActions.codigoFreteValido,
    DescontoActions.validarCodigoFailure,
    (state): DescontoState => ({ ...state, validandoCodigo: false }),
  ),
  on(DescontoActions.getDescontosSuccess, DescontoActions.getDescontosCompraSuccess, (state, { descontos }) =>
    comDados(state, { descontos: descontoAdapter.setAll(descontos, state.data.descontos) }),
  ),
  // Asked for with the code: one that grants nothing any more has ended.
  on(DescontoActions.getDescontosCompraSuccess, (state, { descontos, descontosFrete }) => {
    const { codigoPromocional } = state.data;
    const { codigo } = codigoPromocional;
    const lidos = { ...state, naoLidos: false };
    if (!codigoPromocional.descontoFrete) {
      const acabou = codigo !== null && !descontos.some(vemDoCodigo(codigo));
      return comDados(lidos, acabou ? { codigoPromocional: semCodigo } : {});
    }
    const doCodigo = descontosFrete?.descontos.filter(vemDoCodigo(codigo)) ?? [];
    const descontoFrete = doCodigo.length ? (descontosFrete?.total ?? 0) : 0;
    return comDados(lidos, {
      codigoPromocional: descontoFrete ? { codigo, descontosCodigoPromocional: doCodigo, descontoFrete } : semCodigo,
    });
  }),
  // What the former code granted goes with it; the same code typed again keeps what is there.
  on(DescontoActions.codigoValido, DescontoActions.codigoInvalido, (state, { codigo: novo, descontosValidados }) => {
    const codigo = emMaiusculas(novo);
    const anterior = state.data.codigoPromocional.codigo;
    const descontos = codigo === anterior ? state.data.descontos : semDescontosDoCodigo(state, anterior);
    return comDados(state, {
      codigoPromocional: { codigo, descontosCodigoPromocional: descontosValidados, descontoFrete: 0 },
      descontos: descontoAdapter.addMany(descontosValidados, descontos),
    });
  }),
  on(DescontoActions.codigoFreteValido, (state, { codigo, descontosValidados, descontoFrete }) =>
    comDados(state, {
      codigoPromocional: {
        codigo: emMaiusculas(codigo),
        descontosCodigoPromocional: descontosValidados,
        descontoFrete,
      },
      descontos: descontoAdapter.removeAll(state.data.descontos),
    }),
  ),
  on(DescontoActions.removerCodigo, (state, { codigo }) =>
    comDados(state, { codigoPromocional: semCodigo, descontos: semDescontosDoCodigo(state, codigo) }),
  ),
  on(DescontoActions.setarCodigo, (state, { codigoPromocional }) =>
    comDados(state, {
      codigoPromocional: { ...codigoPromocional, codigo: emMaiusculas(codigoPromocional.codigo) },
    }),
  ),
  on(DescontoActions.getDescontosFailure, DescontoActions.validarCodigoFailure, comErro),
  // What is held was granted for another method, maybe: only the code's own discounts are sure.
  on(DescontoActions.getDescontosCompraFailure, (state, { error }) => {
    const { codigoPromocional, descontos } = state.data;
    const vemDoAtual = vemDoCodigo(codigoPromocional.codigo);
    const doCodigo = descontoAdapter.removeMany((desconto) => !vemDoAtual(desconto), descontos);
    return comErro({ ...state, naoLidos: true, data: { codigoPromocional, descontos: doCodigo } }, { error });
  }),
  on(DescontoActions.resetDescontos, () => initialDescontoState),
);
