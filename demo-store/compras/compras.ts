import { addDays, isPast, subMinutes } from 'date-fns';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { centavos } from '../catalogo/produtos.ts';
import { contador } from '../fio.ts';
import { clienteLogado, filialDoCabecalho } from '../http/cabecalhos.ts';
import { inteiro, lista, numero, ouNulo, registro, texto, textoPreenchido } from '../http/formas.ts';
import { Recusa } from '../http/recusa.ts';
import { centroDe, type Dono, type Mundo, type Parte } from '../mundo.ts';
import { type CarrinhoGuardado, Carrinhos, chaveDoDono, type Mudanca } from './carrinhos.ts';
import { type CompraGuardada, criarHistorico, montarCompra } from './historico.ts';
import { agenda, centros, ceps, consultar, LOJA_AUTONOMA, tiposEntrega } from './locais.ts';
import { formaFinalizacao, formaTroca } from './formas-compra.ts';
import { cartoesSalvos, codigo, criarCupons, formas, grupo } from './pagamentos.ts';

const EM_PROCESSO = 16;
const AGUARDANDO = 9;
const LIMITE_DE_TENTATIVAS =
  'Por favor, utilize uma forma de pagamento na entrega ou entre em contato com o nosso atendimento.';

/** Carts, delivery and purchases. */
export class Compras {
  readonly mundo: Mundo;
  readonly carrinhos: Carrinhos;
  readonly cupons = criarCupons();
  cartoes = cartoesSalvos();
  private readonly novaCompra = contador(8800);
  private readonly novoPagamento = contador(9800);
  private historico: CompraGuardada[] | undefined;
  readonly avisosDeCep = new Set<string>();
  /** The customer's older cart, until the customer has chosen between the two. */
  removidos: string | null = null;

  constructor(mundo: Mundo) {
    this.mundo = mundo;
    this.carrinhos = new Carrinhos(mundo);
  }

  /** Made when first asked for: it needs the other parts of the store. */
  get todas(): CompraGuardada[] {
    return (this.historico ??= criarHistorico(this.mundo));
  }

  aberta(clienteId: number | null): CompraGuardada | undefined {
    return this.todas.find(({ dono, compra_status_id }) => dono === clienteId && compra_status_id === EM_PROCESSO);
  }

  compra(request: FastifyRequest): CompraGuardada {
    const { compra } = request.params as { compra: string };
    const clienteId = clienteLogado(request);
    const achada = this.todas.find(({ id, dono }) => id === Number(compra) && dono === clienteId);
    if (!achada) throw new Recusa(404, 'Compra não encontrada.');
    return achada;
  }

  criar(dono: Dono & { clienteId: number }, centro: number, pedido: Criacao): CompraGuardada {
    const cadastro = this.mundo.conta.cadastro(dono.clienteId);
    const carrinho = this.carrinhos.porId(pedido.carrinho_id);
    if (!carrinho?.linhas.length || carrinho.dono !== chaveDoDono(dono))
      throw new Recusa(422, 'O carrinho está vazio.');
    if (this.aberta(dono.clienteId)) throw new Recusa(422, 'Já existe uma compra em processo.');
    const endereco = cadastro.enderecos.find(({ id }) => id === pedido.endereco_id);
    const autonoma = centro === LOJA_AUTONOMA;
    if (!endereco && !autonoma) throw new Recusa(422, 'Escolha um endereço seu.');
    const horario = autonoma ? undefined : this.horario(pedido.tipo_entrega_id, pedido.data_entrega);

    const compra = montarCompra(this.mundo, cadastro, this.novaCompra(), carrinho, pedido.tipo_entrega_id);
    const taxa = pedido.taxa_de_servico ?? 0;
    Object.assign(compra, {
      endereco,
      loja_autonoma: autonoma,
      taxa_de_servico: pedido.taxa_de_servico,
      valor_final: centavos(compra.valor_final + taxa),
      ...(autonoma ? { data_entrega: null } : {}),
      tipo_entrega: { ...compra.tipo_entrega, horario_selecionado: horario },
    });
    this.todas.unshift(compra);
    this.carrinhos.remover(carrinho);
    return compra;
  }

  /** The purchase becomes a cart again, unless there is one already. */
  devolver(compra: CompraGuardada): void {
    this.todas.splice(this.todas.indexOf(compra), 1);
    const dono = `cliente ${compra.dono}`;
    if (this.carrinhos.do(dono)?.linhas.length) return;
    this.carrinhos.criar(dono, compra.centro_distribuicao_id, compra.linhas);
  }

  /** Many items at once: what can't be had is named instead. */
  incluir(dono: Dono, centro: number, itens: Mudanca[]) {
    const carrinho = this.carrinhos.paraMudar(chaveDoDono(dono), centro);
    const indisponiveis = itens.flatMap(({ mercadoria_id, quantidade }) => {
      const mercadoria = this.mundo.catalogo.produto(mercadoria_id, centro);
      return mercadoria && !mercadoria.disponivel ? [{ mercadoria, quantidade }] : [];
    });
    const ids = new Set(indisponiveis.map(({ mercadoria }) => mercadoria.id));
    const linhas = itens
      .filter(({ mercadoria_id }) => !ids.has(mercadoria_id))
      .flatMap(({ mercadoria_id, quantidade }) => {
        const antes = carrinho.linhas.find((uma) => uma.mercadoria_id === mercadoria_id)?.quantidade ?? 0;
        return this.carrinhos.mudar(carrinho, { mercadoria_id, quantidade: antes + quantidade }) ?? [];
      });
    const todos = this.carrinhos.itens(carrinho);
    return {
      carrinho: this.carrinhos.resumo(carrinho),
      itemAtualizado: todos.filter(({ item_id }) => linhas.some((linha) => linha.item_id === item_id)),
      itemNaoAtualizados: indisponiveis,
    };
  }

  /** What the customer has to pay: the discounts that the payment names are checked, not believed. */
  aPagar(compra: CompraGuardada, pedido: Finalizacao): number {
    const daLoja = pedido.codigo ? (codigo(pedido.codigo, compra.valor_inicial, compra.frete).descontos ?? []) : [];
    const cupons = this.cupons.filter(({ id }) => pedido.cupons.some((cupom) => cupom.id === id));
    const descontos = [
      ...daLoja.map(({ total }) => total),
      ...cupons.map(({ valor }) => valor),
      pedido.valor_cashback ?? 0,
    ];
    const fidelidade = this.fidelidade(compra).reduce((soma, { valor }) => soma + valor, 0);
    return Math.max(0, centavos(descontos.reduce((resto, valor) => resto - valor, compra.valor_final - fidelidade)));
  }

  fidelidade(compra: CompraGuardada): { valor: number }[] {
    return compra.linhas.some(({ mercadoria_id }) => mercadoria_id === 9001) ? [{ valor: 1 }] : [];
  }

  pagar(compra: CompraGuardada, pedido: Finalizacao) {
    if (compra.compra_status_id !== EM_PROCESSO) throw new Recusa(422, 'Esta compra já foi finalizada.');
    if (!compra.loja_autonoma) this.horario(compra.tipo_entrega.id, pedido.entrega?.data_entrega ?? null);
    const pago = centavos(pedido.compra_pagamentos.reduce((soma, { valor }) => soma + valor, 0));
    const devido = this.aPagar(compra, pedido);
    if (Math.abs(pago - devido) > 0.01) {
      return { error: true, message: `O pagamento de ${pago} não cobre o valor de ${devido}.` };
    }
    const cvv = pedido.portador?.cc_cvv;
    if (cvv === '000') return { error: true, message: 'Pagamento não autorizado pela operadora do cartão.' };
    if (cvv === '999') throw new Recusa(500, 'Falha na operadora.');

    const pagamentos = pedido.compra_pagamentos.map((pagamento) => this.pagamento(pagamento));
    compra.compra_pagamentos = pagamentos as unknown as CompraGuardada['compra_pagamentos'];
    const carteira = pagamentos.some(({ carteira_digital }) => carteira_digital);
    if (!carteira) this.finalizar(compra);
    for (const cupom of this.cupons) {
      if (pedido.cupons.some(({ id }) => id === cupom.id))
        Object.assign(cupom, { utilizado: true, compra_id: compra.id });
    }
    return {
      success: true,
      pedido: { id: compra.id, efetuar_pagamento: carteira, compra_status_id: compra.compra_status_id },
      current_date: new Date().toISOString(),
    };
  }

  finalizar(compra: CompraGuardada): void {
    Object.assign(compra, {
      compra_status_id: AGUARDANDO,
      status_cliente: 'Aguardando atendimento',
      efetuar_cancelamento: true,
    });
  }

  /** A slot that is no longer offered is refused, here as in the payment. */
  private horario(tipoEntregaId: number | null, chave: string | null) {
    const tipo = this.tipos().find(({ id }) => id === tipoEntregaId);
    if (!tipo) throw new Recusa(422, 'Esta forma de entrega não está disponível.');
    const horario = this.horarios(tipo.tipo_entrega_id ?? tipo.id).find(({ key }) => key === chave);
    if (!horario) throw new Recusa(422, 'O horário escolhido não está mais disponível.');
    return horario;
  }

  tipos(enderecoCep?: string) {
    const todos = tiposEntrega();
    return enderecoCep === '08008000' ? todos.filter(({ retirada_loja }) => retirada_loja) : todos;
  }

  horarios(tipoEntregaId: number) {
    return this.mundo.interruptores['horario_expirado'] === true
      ? agenda(tipoEntregaId).slice(2)
      : agenda(tipoEntregaId);
  }

  private pagamento({ valor, forma_pagamento_id, carteira_digital, online }: Pagamento) {
    const forma = formas.find(({ id }) => id === forma_pagamento_id);
    if (!forma) throw new Recusa(422, 'Forma de pagamento desconhecida.');
    const atraso = this.mundo.interruptores['pagamento_vencido'] === true ? 6 : 0;
    return {
      id: this.novoPagamento(),
      created: subMinutes(new Date(), atraso).toISOString(),
      valor,
      online: online ?? false,
      carteira_digital,
      ...(carteira_digital && {
        qr_code: 'http://localhost:4400/files/qr/pagamento.svg',
        qr_code_text: '00020126580014br.gov.bcb.pix0136mercado-demo5204000053039865802BR',
        deep_link: forma.bandeira === 'pix' ? '' : 'https://carteira.example/pagar',
      }),
      forma_pagamento: { id: forma.id, descricao: forma.descricao, logo: forma.logomarca, bandeira: forma.bandeira },
    };
  }
}

interface Criacao {
  carrinho_id: number;
  data_entrega: string | null;
  endereco_id: number;
  tipo_entrega_id: number | null;
  taxa_de_servico: number | null;
}
interface Pagamento {
  valor: number;
  forma_pagamento_id: number;
  carteira_digital: boolean;
  online?: boolean;
}
interface Finalizacao {
  id: number;
  compra_pagamentos: Pagamento[];
  cupons: { id: number }[];
  codigo: string | null;
  valor_cashback?: number | null;
  portador?: { cc_cvv?: string } | null;
  entrega?: { data_entrega?: string | null } | null;
}

const L = '/loja';
const FL = '/filial/:filial/loja';
const FC = '/filial/:filial/centro_distribuicao/:centro/loja';

function carrinho(api: FastifyInstance, mundo: Mundo) {
  const meu = (request: FastifyRequest): CarrinhoGuardado | undefined => {
    const { clienteId, sessaoId } = request.dono;
    if (clienteId === null && !sessaoId) return undefined;
    const dele = mundo.compras.carrinhos.do(chaveDoDono(request.dono));
    if (dele) mundo.compras.carrinhos.conferirCentro(dele, centroDe(request));
    return dele;
  };

  api.get(`${FC}/carrinhos`, (request) => {
    const dele = meu(request);
    return { data: dele ? mundo.compras.carrinhos.resumo(dele) : null };
  });
  api.get(`${FC}/carrinhos/itens-completo`, (request) => {
    const dele = meu(request);
    return { data: dele ? mundo.compras.carrinhos.itens(dele) : [] };
  });
  api.delete<{ Params: { carrinho: string } }>(`${L}/carrinhos/:carrinho`, (request) => {
    const dele = mundo.compras.carrinhos.porId(Number(request.params.carrinho));
    if (dele?.dono !== chaveDoDono(request.dono))
      throw new Recusa(404, { error: { message: 'Carrinho não encontrado.' } });
    mundo.compras.carrinhos.remover(dele);
    return { success: true };
  });

  const mudanca = { mercadoria_id: inteiro, quantidade: { ...numero, minimum: 0 }, tipo: inteiro };
  const umItem = registro(mudanca, { observacao: ouNulo(texto), item_id: ouNulo(inteiro) });
  api.post<{ Body: Mudanca }>(`${FC}/carrinhos/atualizar_item/omnichannel`, { schema: { body: umItem } }, (request) => {
    const dele = mundo.compras.carrinhos.paraMudar(chaveDoDono(request.dono), centroDe(request));
    const linha = mundo.compras.carrinhos.mudar(dele, request.body);
    return { data: mundo.compras.carrinhos.itens(dele, linha) };
  });
  api.post<{ Body: Mudanca[] }>(
    `${FC}/carrinhos/atualizar_varios/omnichannel`,
    { schema: { body: lista(registro(mudanca)) } },
    (request) => {
      const dele = mundo.compras.carrinhos.paraMudar(chaveDoDono(request.dono), centroDe(request));
      const linhas = request.body.flatMap((uma) => mundo.compras.carrinhos.mudar(dele, uma) ?? []);
      const itens = mundo.compras.carrinhos.itens(dele);
      return {
        data: {
          carrinho: mundo.compras.carrinhos.resumo(dele),
          itemAtualizado: itens.filter(({ item_id }) => linhas.some((linha) => linha.item_id === item_id)),
        },
      };
    },
  );
  api.delete<{ Params: { item: string } }>(`${FC}/carrinhos/remover_item/:item`, (request) => {
    const dele = mundo.compras.carrinhos.do(chaveDoDono(request.dono));
    const linha = dele?.linhas.find(({ item_id }) => item_id === Number(request.params.item));
    if (!dele || !linha) throw new Recusa(404, { error: { message: 'Item não encontrado no carrinho.' } });
    dele.linhas = dele.linhas.filter((uma) => uma !== linha);
    return { data: { itens_atualizados: mundo.compras.carrinhos.itens(dele) } };
  });

  const novoCentro = registro({ novo_cd_id: inteiro });
  api.post<{ Body: { novo_cd_id: number } }>(
    `${FC}/carrinhos/alterar_centro_distribuicao/omnichannel`,
    { schema: { body: novoCentro } },
    (request) => {
      const { clienteId, sessaoId } = request.dono;
      const dele = clienteId !== null || sessaoId ? mundo.compras.carrinhos.do(chaveDoDono(request.dono)) : undefined;
      if (dele) {
        const ficam = dele.linhas.filter(({ mercadoria_id: id }) =>
          Boolean(
            mundo.catalogo.produto(id, request.body.novo_cd_id) ?? mundo.catalogo.combo(id, request.body.novo_cd_id),
          ),
        );
        if (ficam.length < dele.linhas.length)
          mundo.compras.removidos = 'Alguns produtos não são vendidos na nova loja.';
        Object.assign(dele, { linhas: ficam, centro: request.body.novo_cd_id });
      }
      return { success: true };
    },
  );
  api.post(`${FC}/carrinhos/verifica_itens_desativados`, { schema: { body: registro({}) } }, () => {
    const mensagem = mundo.compras.removidos;
    mundo.compras.removidos = null;
    return { data: { mensagem } };
  });

  /** The cart of the session from before the login, and the customer's own. */
  const osDois = (request: FastifyRequest) => {
    const cliente = `cliente ${clienteLogado(request)}`;
    const sessao = `sessao ${request.dono.sessaoId}`;
    const { carrinhos: todos } = mundo.compras;
    return { cliente, deles: todos.do(cliente), daSessao: request.dono.sessaoId ? todos.do(sessao) : undefined };
  };
  api.get(`${FC}/carrinhos/situacao_carrinho_sessao_cliente`, (request) => {
    const { deles, daSessao } = osDois(request);
    const conflito = Boolean(deles?.linhas.length && daSessao?.linhas.length);
    if (!conflito && daSessao?.linhas.length) daSessao.dono = `cliente ${request.dono.clienteId}`;
    return {
      data: {
        possui_carrinho_cliente: conflito,
        pedido_em_processo: Boolean(mundo.compras.aberta(request.dono.clienteId)),
        bebida_alcoolica_menor_idade_removida: mundo.interruptores['bebida_removida'] === true,
        itensCarrinhoAntigo: conflito && deles ? mundo.compras.carrinhos.itens(deles) : [],
      },
    };
  });
  api.post(`${FL}/carrinhos/mantem_apenas_carrinho_cliente_logado`, (request) => {
    const { deles, daSessao } = osDois(request);
    mundo.compras.carrinhos.remover(daSessao);
    return { data: { cd: centros.find(({ id }) => id === (deles?.centro ?? 1)) } };
  });
  api.post(`${FC}/carrinhos/sincroniza_carrinho_sessao_cliente`, (request) => {
    const { cliente, deles, daSessao } = osDois(request);
    const aberta = mundo.compras.aberta(request.dono.clienteId);
    if (aberta) Object.assign(aberta, { compra_status_id: 17, status_cliente: 'Cancelada' });
    if (daSessao) {
      mundo.compras.carrinhos.remover(deles);
      daSessao.dono = cliente;
    }
    return { data: { pedido_cancelado: aberta?.id ?? null } };
  });
}

function lugares(api: FastifyInstance, mundo: Mundo) {
  const visiveis = centros.filter(({ exclusivo_televendas, loja_autonoma }) => !exclusivo_televendas && !loja_autonoma);
  api.get(`${FL}/centros_distribuicoes/retiradas`, { schema: { querystring: registro({}, { cep: texto }) } }, () => ({
    data: visiveis,
  }));
  interface Cep {
    Params: { cep: string };
  }
  api.get<Cep>(`${FL}/centros_distribuicoes/cep/:cep/entrega`, ({ params }) => ({
    data: visiveis.filter(({ id }) => ceps[params.cep]?.centros.includes(id)),
  }));
  api.get<{ Params: { id: string } }>(`${L}/centros_distribuicoes/:id`, ({ params }) => {
    const centro = centros.find(({ id }) => id === Number(params.id));
    if (!centro) throw new Recusa(404, 'Loja não encontrada.');
    return { data: centro };
  });
  api.get(`${FC}/validar_loja_autonoma`, (request) => {
    const cd = centros.find(({ id, loja_autonoma }) => id === centroDe(request) && loja_autonoma);
    if (!cd) throw new Recusa(422, 'Este código não é de uma loja autônoma.');
    return { data: { compra_processo: Boolean(mundo.compras.aberta(request.dono.clienteId)), cd } };
  });
  api.get<Cep>(`${FL}/consultar/cep/:cep`, ({ params }) => ({ data: consultar(params.cep) }));
  const aviso = registro({ cep: textoPreenchido, email: textoPreenchido, filial_id: inteiro });
  api.post<{ Body: { cep: string; email: string } }>(
    `${L}/solicitacao_ceps`,
    { schema: { body: aviso } },
    ({ body }) => {
      const chave = `${body.cep} ${body.email}`;
      if (mundo.compras.avisosDeCep.has(chave)) throw new Recusa(422, 'Solicitação já cadastrada para este CEP.');
      mundo.compras.avisosDeCep.add(chave);
      return { success: true, data: { id: mundo.compras.avisosDeCep.size } };
    },
  );
}

function entrega(api: FastifyInstance, mundo: Mundo) {
  const comHorarios = (id: number) => {
    const tipo = mundo.compras.tipos().find((um) => [um.id, um.tipo_entrega_id].includes(id));
    if (!tipo) throw new Recusa(404, 'Forma de entrega não encontrada.');
    return { ...tipo, horarios_formatados: mundo.compras.horarios(id) };
  };
  const cepDe = (request: FastifyRequest) => {
    const { endereco } = request.params as { endereco: string };
    const { enderecos } = mundo.conta.cadastro(clienteLogado(request));
    const dele = enderecos.find(({ id }) => id === Number(endereco));
    if (!dele) throw new Recusa(404, 'Endereço não encontrado.');
    return dele.cep;
  };

  api.get(`${FL}/tipo_entregas/realiza_entrega`, () => ({ data: true }));
  api.get<{ Params: { cep: string } }>(`${FL}/tipo_entregas/calcular_frete_cep/cep/:cep`, ({ params }) => ({
    data: ceps[params.cep]?.atendido ? mundo.compras.tipos().filter(({ id }) => [11, 12, 14].includes(id)) : [],
  }));

  const frete = `${FC}/compras/checkout/calcular_frete/endereco/:endereco/total_itens/:itens`;
  const peso = registro({}, { peso_itens: numero, tipo_cliente: texto });
  api.get(frete, { schema: { querystring: peso } }, (request) => ({ data: mundo.compras.tipos(cepDe(request)) }));
  api.get<{ Params: { tipo: string } }>(`${frete}/tipo_entrega/:tipo`, (request) => {
    cepDe(request);
    return { data: [comHorarios(Number(request.params.tipo))] };
  });
  api.get(`${frete}/compra/:compra/tipo_entrega_padrao`, (request) => {
    cepDe(request);
    return { data: mundo.interruptores['sem_coleta'] === true ? [] : [comHorarios(11)] };
  });
  api.get<{ Params: { tipo: string } }>(`${FC}/tipo_entregas/:tipo/agenda`, ({ params }) => {
    const horarios_formatados = mundo.compras.horarios(Number(params.tipo));
    return { data: { horarios_formatados, horarios_formatados_calendario: horarios_formatados } };
  });
}

function compra(api: FastifyInstance, mundo: Mundo) {
  const criacao = registro({
    carrinho_id: inteiro,
    data_entrega: ouNulo(texto),
    data_original_entrega: ouNulo(texto),
    endereco_id: ouNulo(inteiro),
    tipo_entrega_id: ouNulo(inteiro),
    taxa_de_servico: ouNulo(numero),
  });
  api.post<{ Body: Criacao }>(`${FC}/compras/add`, { schema: { body: criacao } }, (request) => {
    const clienteId = clienteLogado(request);
    return { data: mundo.compras.criar({ ...request.dono, clienteId }, centroDe(request), request.body) };
  });
  api.get(`${FL}/compra-em-processo`, (request) => ({ data: mundo.compras.aberta(clienteLogado(request)) ?? null }));
  api.get(`${FL}/compra/:compra`, (request) => ({ data: mundo.compras.compra(request) }));

  /** Kinds and left-out statuses stand in the address, joined by commas. */
  const daCliente = (request: FastifyRequest) => {
    const { tipos, fora = '' } = request.params as { tipos: string; fora?: string };
    const clienteId = clienteLogado(request);
    return {
      data: mundo.compras.todas.filter(
        ({ dono, tipo_compra, compra_status_id }) =>
          dono === clienteId &&
          tipos.split(',').includes(tipo_compra) &&
          !fora.split(',').includes(String(compra_status_id)),
      ),
    };
  };
  api.get(`${FL}/compras/:tipos`, daCliente);
  api.get(`${FL}/compras/:tipos/:fora`, daCliente);
  api.get(`${L}/compras/prazo-troca-devolucao`, () => ({
    data: { troca: 7, devolucao: mundo.interruptores['prazos_iguais'] === true ? 7 : 30 },
  }));
  api.post(`${FL}/compras/delete/:compra`, { schema: { body: registro({ observacao: texto }) } }, (request) => {
    const dela = mundo.compras.compra(request);
    if (!dela.efetuar_cancelamento) throw new Recusa(422, 'Esta compra não pode mais ser cancelada.');
    Object.assign(dela, { compra_status_id: 17, status_cliente: 'Cancelada', efetuar_cancelamento: false });
    return { data: 'Compra cancelada com sucesso!' };
  });
  api.post(`${FL}/compras/continuar-comprando/:compra`, { schema: { body: registro({}) } }, (request) => {
    mundo.compras.devolver(mundo.compras.compra(request));
    return { success: true };
  });
  api.post<{ Body: { compra_id: number } }>(
    `${FC}/carrinhos/incluir_compra_anterior`,
    { schema: { body: registro({ compra_id: inteiro }) } },
    (request) => {
      Object.assign(request.params as object, { compra: request.body.compra_id });
      const { linhas } = mundo.compras.compra(request);
      return { data: mundo.compras.incluir(request.dono, centroDe(request), linhas) };
    },
  );
  api.get(`${FC}/taxa_servico/`, { schema: { querystring: registro({}, { valorCompra: numero }) } }, () => ({
    data: mundo.interruptores['taxa_servico'],
  }));
}

function perguntasECupons(api: FastifyInstance, mundo: Mundo) {
  const perguntas = [
    {
      id: 31,
      pergunta: 'Podemos trocar por outra marca se faltar?',
      tipo: 'lista',
      insercao: 'pagamento',
      obrigatoria: true,
      cliente_pergunta_opcoes: [{ valor: 'Sim' }, { valor: 'Não' }],
    },
    {
      id: 32,
      pergunta: 'Alguma orientação para a entrega?',
      tipo: 'texto',
      insercao: 'pagamento',
      obrigatoria: false,
      cliente_pergunta_opcoes: [],
    },
    {
      id: 41,
      pergunta: 'Como ficou sabendo de nós?',
      tipo: 'texto',
      insercao: 'resumo',
      obrigatoria: true,
      cliente_pergunta_opcoes: [],
    },
  ];
  const todas = () => ({ data: mundo.interruptores['sem_perguntas'] === true ? [] : perguntas });
  api.get(`${FL}/clientes/perguntas`, todas);
  api.get(`${FL}/clientes/perguntas/cd/:centro`, todas);
  const resposta = registro({ cliente_pergunta_id: inteiro, resposta: ouNulo(texto), compra_id: inteiro });
  api.post(`${FL}/clientes/perguntas/respostas/adicionar`, { schema: { body: lista(resposta) } }, (request) => {
    clienteLogado(request);
    return { success: true, data: {} };
  });
  api.get(`${FL}/clientes/perguntas/compra-respostas/:compra`, (request) => {
    mundo.compras.compra(request);
    return {
      data: perguntas.map(({ id, pergunta }, n) => ({
        id,
        pergunta,
        ...(n === 0 && { cliente_pergunta_resposta: { resposta: 'Sim' } }),
      })),
    };
  });

  api.get(`${FC}/compras/checkout/forma_pagamentos/tipo_entrega/:tipo`, () => ({
    data: {
      formas_pagamento: formas,
      remover_prepagos: mundo.interruptores['remover_prepagos'] === true,
      pagamentos_online: grupo('Pre', mundo.interruptores['sem_pagamento_online'] !== true),
      pagamentos_na_entrega: grupo('Pos', mundo.interruptores['sem_pagamento_na_entrega'] !== true),
    },
  }));
  api.get(`${FC}/compras/checkout/forma_faturamento`, () => ({
    data: { valorFormaFaturamento: mundo.interruptores['faturamento'], valorFaturamentoPadrao: 'CF' },
  }));
  const meus = (request: FastifyRequest) => (clienteLogado(request) === 1001 ? mundo.compras.cupons : []);
  api.get(`${L}/clientes/cupom_credito`, (request) => ({ data: meus(request) }));
  api.get(`${L}/clientes/cupom_credito/disponiveis`, (request) => ({
    data: meus(request).filter(({ utilizado, validade }) => !utilizado && !isPast(validade ?? addDays(new Date(), 1))),
  }));
}

function pagamento(ws: FastifyInstance, mundo: Mundo) {
  const comCompra = (request: FastifyRequest) => (filialDoCabecalho(request), mundo.compras.compra(request));

  ws.post<{ Body: Finalizacao }>(
    '/loja/compras/processo/:filial',
    { schema: { body: formaFinalizacao } },
    (request) => {
      filialDoCabecalho(request);
      if (mundo.interruptores['tentativas_esgotadas'] === true)
        throw new Recusa(401, { message: LIMITE_DE_TENTATIVAS });
      Object.assign(request.params as object, { compra: request.body.id });
      return mundo.compras.pagar(mundo.compras.compra(request), request.body);
    },
  );
  const doPagamento = { schema: { body: registro({ compra_id: inteiro, id: inteiro }) } };
  ws.post('/loja/compras/verificar-pagamento/:filial/:compra', doPagamento, (request) => {
    const compra = comCompra(request);
    compra.consultas++;
    const pago = compra.consultas >= 3 && mundo.interruptores['nunca_paga'] !== true;
    if (pago && compra.compra_status_id === EM_PROCESSO) mundo.compras.finalizar(compra);
    return { success: pago, message: pago ? 'Pagamento confirmado!' : 'Aguardando o pagamento.' };
  });
  ws.post('/loja/compras/cancelar-pagamento/:filial/:compra', doPagamento, (request) => {
    const compra = comCompra(request);
    if (mundo.interruptores['cancelamento_recusado'] === true)
      return { success: false, message: 'O pagamento já foi feito.' };
    Object.assign(compra, { compra_pagamentos: [], consultas: 0 });
    return { success: true, message: 'Pagamento cancelado.' };
  });

  interface Busca {
    Querystring: Record<string, string>;
  }
  ws.get<Busca>('/loja/descontos/index', ({ query, dono }) => {
    const conhecidos = ['/', 'compra_id', 'forma_pagamento_ids[]', 'codigo', 'filial_id'];
    const estranho = Object.keys(query).find((nome) => !conhecidos.includes(nome));
    if (estranho) throw new Recusa(400, `"${estranho}" não é um filtro de descontos`);
    // A code is tried out without naming the purchase.
    const compra =
      mundo.compras.todas.find(({ id }) => id === Number(query['compra_id'])) ?? mundo.compras.aberta(dono.clienteId);
    const { descontos = [], frete = { descontos: [], total: 0 } } = codigo(
      query['codigo'] ?? '',
      compra?.valor_inicial ?? 0,
      compra?.frete ?? 0,
    );
    return { success: true, descontos: { descontos }, frete_descontos: frete };
  });
  ws.get('/loja/compras/verificarOfertas/:filial/:compra', (request) => {
    const compra = mundo.compras.compra(request);
    return { success: true, desconto: { descontos: mundo.compras.fidelidade(compra), produtos: [] } };
  });

  ws.get('/loja/clientes/cartoes/filial/:filial/centro_distribuicao/:centro/tipo_entrega/:tipo', (request) => ({
    success: true,
    cartoes: clienteLogado(request) === 1001 ? mundo.compras.cartoes : [],
  }));
  ws.delete<{ Params: { cartao: string } }>('/loja/clientes/cartoes/:cartao', (request) => {
    clienteLogado(request);
    mundo.compras.cartoes = mundo.compras.cartoes.filter(({ id }) => id !== Number(request.params.cartao));
    return { success: true };
  });
  ws.post<{ Body: { bin: string } }>(
    '/loja/forma_pagamentos/cd/:centro/tipo_pagamento/:tipo',
    { schema: { body: registro({ bin: textoPreenchido }) } },
    ({ body: { bin } }) => {
      const [inicio] = bin;
      if (inicio === '0') throw new Recusa(500, 'Falha na consulta da bandeira.');
      if (inicio === '9') {
        return { success: false, message: 'Bandeira não aceita para esta loja. Favor informar outro cartão!' };
      }
      const formaPagamento = inicio === '4' ? formas[0] : inicio === '5' ? formas[1] : null;
      return { success: true, message: '', data: { formaPagamento, permite_selecao_manual: !formaPagamento } };
    },
  );
}

function trocas(ws: FastifyInstance, mundo: Mundo) {
  ws.get('/loja/compras/detalhe-troca-devolucao/:filial/:compra', (request) => {
    const compra = mundo.compras.compra(request);
    return {
      success: true,
      pedido: { ...compra, produtos_formatados: compra.produtos.map((produto) => ({ ...produto, produto })) },
    };
  });
  ws.post('/loja/compras/add/:filial/:centro', { schema: { body: formaTroca } }, (request) => {
    clienteLogado(request);
    return { success: true, message: 'Solicitação enviada!' };
  });
  ws.get<{ Params: { tipo: string } }>('/loja/compra-reposicao-motivos/index/:tipo', ({ params: { tipo } }) => {
    if (tipo !== 'T' && tipo !== 'D') throw new Recusa(404, 'O tipo é "T" ou "D".');
    const motivos = tipo === 'T' ? ['Produto errado', 'Produto vencido'] : ['Desisti da compra', 'Produto com defeito'];
    return { success: true, compraReposicaoMotivos: motivos.map((descricao, n) => ({ id: n + 1, descricao })) };
  });
}

export const compras: Parte = {
  interruptores: {
    valor_minimo: 50,
    taxa_servico: { valor_taxa: 2.5, mensagem: 'Cobre a separação e a embalagem dos produtos.' },
    faturamento: 'CF',
    bebida_removida: false,
    sem_perguntas: false,
    horario_expirado: false,
    remover_prepagos: false,
    sem_pagamento_online: false,
    sem_pagamento_na_entrega: false,
    tentativas_esgotadas: false,
    nunca_paga: false,
    pagamento_vencido: false,
    cancelamento_recusado: false,
    prazos_iguais: false,
    sem_coleta: false,
  },
  api(api, mundo) {
    carrinho(api, mundo);
    lugares(api, mundo);
    entrega(api, mundo);
    compra(api, mundo);
    perguntasECupons(api, mundo);
  },
  ws(ws, mundo) {
    pagamento(ws, mundo);
    trocas(ws, mundo);
  },
};
