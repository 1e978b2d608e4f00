/*
 * Describes the bodies of two requests as schemas: the payment that completes a purchase, and the
 * request for an exchange or a return. Small shapes are defined first and nested into the two
 * exported ones. They check types and allowed values; rules that need the stored purchase, such as
 * the quantity bought, are checked in `Compras.solicitar`.
 */
import { booleano, dinheiro, inteiro, lista, numero, ouNulo, registro, texto, umDe } from '../http/formas.ts';

/**
 * Accepts an object with whatever fields, for values whose content isn't checked here.
 */
const solto = { type: 'object' };

/** The chosen type of delivery with the chosen slot alone. An autonomous store has no slots. */
const entregaEscolhida = {
  type: 'object',
  required: ['id', 'frete', 'data_entrega', 'horarios_formatados'],
  properties: { horarios_formatados: { type: 'array', maxItems: 1 } },
};

const pagamento = registro(
  {
    valor: dinheiro,
    confirmado: booleano,
    parcelas: inteiro,
    forma_pagamento_id: inteiro,
    carteira_digital: booleano,
    debito: booleano,
  },
  {
    adicionado: booleano,
    valor_declarado: ouNulo(dinheiro),
    validar: umDe(0, 1),
    online: booleano,
    bandeira: texto,
    descricao: texto,
    bin: ouNulo(texto),
    cpf_portador: ouNulo(texto),
    nome_portador: ouNulo(texto),
    intervalo_pagamento: ouNulo(numero),
    validade_cartao: texto,
    desativado: booleano,
  },
);

/**
 * The listed names share one rule, text or null, so another such card field only needs its name in
 * the list.
 */
const portador = registro(
  {},
  {
    ...Object.fromEntries(
      [
        'cc_number',
        'cc_brand',
        'cc_expire_date',
        'cc_expire_month',
        'cc_expire_year',
        'cc_cvv',
        'cc_holder',
        'cpf_portador',
      ].map((campo) => [campo, ouNulo(texto)]),
    ),
    criar_token: booleano,
    installments: inteiro,
    card_id: inteiro,
  },
);

/**
 * The example body in exemplos.ts sends the whole first group of fields and none of the second.
 */
export const formaFinalizacao = registro(
  {
    id: inteiro,
    tipo_fiscal: umDe('CF', 'NF', 'AM'),
    compra_pagamentos: lista(pagamento),
    entrega: entregaEscolhida,
    cupons: lista(solto),
    codigo: ouNulo(texto),
    loja_autonoma: booleano,
    tipo_dispositivo: umDe('A'),
    taxa_de_servico: ouNulo(dinheiro),
  },
  {
    portador: ouNulo(portador),
    televendas: { type: 'null' },
    valor_cashback: ouNulo(dinheiro),
    captchaToken: texto,
    codigo_desconto: ouNulo(solto),
  },
);

/**
 * The status must be 9, but `solicitar` doesn't read it and sets the state itself. `intervalo`
 * accepts any value. At least one product is required, and the reason's id is text because
 * `solicitar` compares it as text.
 */
export const formaTroca = registro({
  tipo_compra: umDe('T', 'D'),
  tipo_reposicao: umDe('C', 'D', ''),
  observacoes_do_cliente: texto,
  compra_status_id: umDe(9),
  frete: dinheiro,
  tipo_fiscal: umDe('CF', 'NF', 'AM'),
  prevenda: booleano,
  endereco_id: inteiro,
  parent_id: inteiro,
  tipo_entrega_id: inteiro,
  data_entrega: texto,
  data_original_entrega: texto,
  intervalo: {},
  produtos_formatados: {
    type: 'array',
    minItems: 1,
    // The app sends all fields of each product's record, so further fields are allowed.
    items: {
      type: 'object',
      required: ['produto_id', 'quantidade_informada', 'compra_reposicao_motivo_id'],
      properties: { produto_id: inteiro, quantidade_informada: numero, compra_reposicao_motivo_id: texto },
    },
  },
});
