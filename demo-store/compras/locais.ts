/*
 * Supplies the places and delivery options of the demo store: the distribution centres, the CEPs
 * with the centres that serve them, and the delivery types with their time slots. The centres and
 * CEPs are constants, built once when the module loads. Delivery types and slots are built anew on
 * each call, because their dates count from the current day. `agenda` takes its slots from
 * `tiposEntrega`, so a change to a type's slots also changes the calendar for that type.
 */
import type { CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import type { ConsultaCep } from '@app/core/models/consulta-cep';
import type { Horario, TipoEntrega } from '@app/core/models/tipo-entrega';
import { addDays, format } from 'date-fns';
import { centavos } from '../catalogo/produtos.ts';

/**
 * Builds a centre from defaults that depend on `id`: id 3 gets the house number "300" and a
 * WhatsApp number ending in 3. `resto` is spread last, so its fields win. The merge is shallow: an
 * `endereco` in `resto` would replace the whole address, not single fields of it.
 */
const centro = (id: number, nome_site: string, resto: Partial<CentroDistribuicao> = {}): CentroDistribuicao => ({
  id,
  nome_site,
  loja_autonoma: false,
  exclusivo_televendas: false,
  tipo_exibicao_retirada: 1,
  observacao_retirada: '',
  endereco: {
    logradouro: 'Avenida Central',
    numero: String(id * 100),
    complemento: '',
    bairro: 'Centro',
    cidade: 'São Paulo',
    estado: 'SP',
    cep: '01001000',
  },
  relacionamento_cliente: {
    whatsapp: `1198765000${id}`,
    telefone: '1133334444',
    email: `loja${id}@mercado-demo.example`,
    mensagem_whatsapp: 'Olá! Preciso de ajuda com a minha compra.',
  },
  ...resto,
});

/**
 * The id of the one centre in `centros` with `loja_autonoma: true`. The route that moves a cart to
 * another centre compares the new centre with this id.
 */
export const LOJA_AUTONOMA = 4;
/** The id of the delivery type "pick-up", also for purchases in an autonomous store. */
export const RETIRADA = 14;

/**
 * Other code refers to these ids directly: `formasDoCentro` treats centre 2 differently, and the
 * cart routes fall back to centre 1 when a customer has no cart.
 */
export const centros: CentroDistribuicao[] = [
  centro(1, 'Loja Centro'),
  centro(2, 'Loja Norte', { tipo_exibicao_retirada: 2, observacao_retirada: 'Balcão 3' }),
  centro(3, 'Loja Sul', { tipo_exibicao_retirada: 3 }),
  centro(LOJA_AUTONOMA, 'Mercadinho Torre', { loja_autonoma: true }),
  centro(5, 'Televendas', { exclusivo_televendas: true }),
];

interface Cep {
  /**
   * A served CEP can still have an empty `centros`. In the table below, those are the entries with
   * `apenasRetirada: true`.
   */
  atendido: boolean;
  apenasRetirada?: boolean;
  /** The ids of the stores that deliver to this CEP. */
  centros: number[];
  /**
   * The values may be null, as for a CEP that has no single street or district.
   */
  endereco?: Record<string, string | null>;
}

const naCidade = (logradouro: string | null, bairro: string | null) => ({
  logradouro,
  bairro,
  cidade: 'São Paulo',
  sigla: 'SP',
  uf: 'São Paulo',
});

/**
 * The keys are eight digits without a hyphen, and the lookup is exact, so "01001-000" would find
 * nothing.
 */
export const ceps: Record<string, Cep> = {
  '01001000': { atendido: true, centros: [1], endereco: naCidade('Rua das Laranjeiras', 'Centro') },
  '01002000': { atendido: true, centros: [1], endereco: naCidade('Rua do Carmo', 'Centro') },
  '01310100': { atendido: true, centros: [1], endereco: naCidade('Avenida Paulista', 'Bela Vista') },
  '01310200': { atendido: true, centros: [1], endereco: naCidade('', 'Bela Vista') },
  '02002000': { atendido: true, centros: [2], endereco: naCidade('Avenida Norte', 'Santana') },
  '03003000': { atendido: true, centros: [1, 2], endereco: naCidade('Rua da Praia', 'Mooca') },
  '04004000': { atendido: true, apenasRetirada: true, centros: [], endereco: naCidade('Estrada Velha', 'Parelheiros') },
  '20040002': { atendido: true, apenasRetirada: true, centros: [], endereco: naCidade('Avenida Rio Branco', 'Centro') },
  '05005000': { atendido: false, centros: [], endereco: naCidade('Estrada do Sítio', 'Serra') },
  '07007000': { atendido: true, centros: [1], endereco: naCidade(null, null) },
  '08008000': { atendido: true, centros: [1], endereco: naCidade('Travessa do Porto', 'Porto') },
};

/**
 * Never fails for an unknown CEP: the answer then says that the CEP is not served and has no
 * `endereco` key, because spreading undefined adds nothing. The `centros` of the entry are not
 * part of the answer.
 */
export const consultar = (cep: string): ConsultaCep => {
  const dados = ceps[cep];
  return {
    cepAtendido: dados?.atendido ?? false,
    apenasRetirada: dados?.apenasRetirada ?? false,
    ...(dados?.endereco && { endereco: { cep, ...dados.endereco } }),
  } as ConsultaCep;
};

/**
 * Returns one slot a day for three days. Each call creates the slots anew, but with the same keys (day and hour). So
 * the store still finds a slot that the customer has chosen earlier.
 */
const horarios = (das: number, as: number, hoje = new Date()): Horario[] =>
  [0, 1, 2].map((dias) => {
    const dia = format(addDays(hoje, dias), 'yyyy-MM-dd');
    const janela = `De ${String(das).padStart(2, '0')}:00 às ${as}:00`;
    // Only the first two days have a word. The third falls through to its date: on 30 December the
    // labels start with "Hoje", "Amanhã" and "01/01".
    const quando = ['Hoje', 'Amanhã'][dias] ?? format(addDays(hoje, dias), 'dd/MM');
    // `intervalo` is in minutes: a slot from 8 to 10 gives (10 - 8) * 60 = 120.
    return {
      key: `${dia} ${String(das).padStart(2, '0')}:00:00`,
      date: dia,
      label: `${quando} - ${janela}`,
      labelMobile: `${quando}, ${janela.toLowerCase()}`,
      labelMobileCalendario: janela,
      intervalo: (as - das) * 60,
    };
  });

/**
 * Keeps only today's slot from 9 to 18 and replaces its three labels. The key, date and
 * `intervalo` (540) stay those of the normal slot.
 */
const ateAs18 = (): Horario[] =>
  horarios(9, 18)
    .slice(0, 1)
    .map((horario) => ({
      ...horario,
      label: 'Até às 18:00',
      labelMobile: 'Até às 18:00',
      labelMobileCalendario: 'Até às 18:00',
    }));

/** Returns the types of delivery and pick-up, with their prices for products of this weight (`peso`, in kg). */
export const tiposEntrega = (noCentro = 1, peso = 0): TipoEntrega[] => {
  // Fills in the defaults for one type; `resto` wins over them. `tipo_entrega_id` is a different
  // number from `id`: the pick-up type has id 14 and `tipo_entrega_id` 140. `agenda` searches by
  // `id`.
  const tipo = (id: number, descricao: string, resumo: string, resto: Partial<TipoEntrega>): TipoEntrega => ({
    id,
    tipo_entrega_id: id * 10,
    descricao,
    resumo,
    frete: 0,
    desconto: 0,
    retirada_loja: false,
    retirada: false,
    alocar: false,
    exclusivo_televendas: false,
    tipo_intervalo: 'intervalos-fixos',
    horarios_formatados: [],
    bloqueios: [],
    ...resto,
  });
  // Only two values depend on the arguments. A `peso` of 3.5 makes the express freight 19.9 + 2 *
  // 1.5 = 22.9, and `Math.max` keeps it at 19.9 for 2 kg or less. The pick-up address uses
  // `noCentro * 100`, the same rule that gives each centre its house number.
  return [
    tipo(11, 'Entrega agendada', 'Escolha o dia e o horário', {
      frete: 12.9,
      desconto: 5,
      alocar: true,
      horarios_formatados: horarios(8, 10),
    }),
    // The price is for up to 2 kg. Each further kg costs 2 reais.
    tipo(12, 'Entrega expressa', 'Em até 2 horas', {
      frete: centavos(19.9 + 2 * Math.max(0, peso - 2)),
      quantidade_maxima_itens: 5,
    }),
    tipo(13, 'Entrega noturna', 'Depois das 20 horas', {
      bloqueios: [{ mensagem: 'Indisponível para este endereço.' }, { mensagem: 'Volta em janeiro.' }],
    }),
    tipo(RETIRADA, 'Retirada', 'Sem frete', {
      retirada_loja: true,
      retirada: true,
      endereco_retirada: `Avenida Central, ${noCentro * 100} - Centro`,
      tipo_intervalo: 'sem-intervalos',
      horarios_formatados: ateAs18(),
    }),
    tipo(15, 'Televendas', 'Só por telefone', { exclusivo_televendas: true }),
  ];
};

/**
 * Returns the slots to offer for a delivery type. Type 11 gives its three slots from 8 to 10, and
 * type 14 gives its single slot for today. Types without slots of their own, such as 12, and
 * unknown ids get three slots from 14 to 16, so the result is never empty.
 */
export const agenda = (tipoEntregaId: number): Horario[] => {
  // The default arguments are enough here, because centre and weight do not affect the slots.
  const tipo = tiposEntrega().find(({ id }) => id === tipoEntregaId);
  const dele = tipo?.horarios_formatados ?? [];
  return dele.length ? dele : horarios(14, 16);
};
