/*
 * Runs the methods of the clients against a demo store, to check both what the app sends and how
 * it copes with null in place of a list. The table `clients` is built when the module loads and
 * pairs the classes with sample calls, some with a scene that first puts the store in the right
 * state. One test compares the table with the source text of the clients, so that a method without
 * a sample call shows up. The other two walk through the table one call at a time, because the
 * calls share a single store that is reset before each of them.
 */
import { type Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { readdirSync, readFileSync } from 'node:fs';
import { lastValueFrom, type Observable, switchMap } from 'rxjs';
import { AplicativoApiService } from '@app/core/api/clients/aplicativo-api.service';
import { BannerApiService } from '@app/core/api/clients/banner-api.service';
import { BuscaApiService } from '@app/core/api/clients/busca-api.service';
import { CampanhaIndicacaoService } from '@app/core/api/clients/campanha-indicacao.service';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { CentroDistribuicaoService } from '@app/core/api/clients/centro-distribuicao.service';
import { CepApiService } from '@app/core/api/clients/cep-api.service';
import { ClassificacaoMercadologicaApiService } from '@app/core/api/clients/classificacao-mercadologica-api.service';
import { ClienteApiService } from '@app/core/api/clients/cliente-api.service';
import { ColecaoApiService } from '@app/core/api/clients/colecao-api.service';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { CupomApiService } from '@app/core/api/clients/cupom-api.service';
import { FilialAplicativoApiService } from '@app/core/api/clients/filial-aplicativo-api.service';
import { FiltroApiService } from '@app/core/api/clients/filtro-api.service';
import { FormaPagamentosApiService } from '@app/core/api/clients/forma-pagamentos-api.service';
import { IframesApiService } from '@app/core/api/clients/iframes-api.service';
import { ListaApiService } from '@app/core/api/clients/lista-api.service';
import { ListaItensApiService } from '@app/core/api/clients/lista-itens-api.service';
import { LojaApiService } from '@app/core/api/clients/loja-api.service';
import { OmnichannelApiService } from '@app/core/api/clients/omnichannel-api.service';
import { OpcaoFaturamentoApiService } from '@app/core/api/clients/opcao-faturamento-api.service';
import { PerguntasApiService } from '@app/core/api/clients/perguntas-api.service';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { ReceitasService } from '@app/core/api/clients/receitas.service';
import { SessaoApiService } from '@app/core/api/clients/sessao-api.service';
import { TermosUsoService } from '@app/core/api/clients/termos-uso.service';
import { TipoEntregaApiService } from '@app/core/api/clients/tipo-entrega-api.service';
import { VitrineApiService } from '@app/core/api/clients/vitrine-api.service';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { CompraTipo } from '@app/core/models/tabelas/compra-tipo';
import { LocalizacaoBanner } from '@app/core/models/tabelas/localizacao-banner';
import { Plataforma } from '@app/core/models/tabelas/plataforma';
import { TipoCliente } from '@app/core/models/tabelas/tipo-cliente';
import { TipoDispositivo } from '@app/core/models/tabelas/tipo-dispositivo';
import { TipoFiscal } from '@app/core/models/tabelas/tipo-fiscal';
import { CartoesWsService } from '@app/core/ws/clients/cartoes-ws.service';
import { CashbackWsService } from '@app/core/ws/clients/cashback-ws.service';
import { ClienteWsService } from '@app/core/ws/clients/cliente-ws.service';
import { CompraWSService } from '@app/core/ws/clients/compra-ws.service';
import { DescontoWsService } from '@app/core/ws/clients/desconto-ws.service';
import { FaleConoscoService } from '@app/core/ws/clients/fale-conosco.service';
import { FidelidadeWsService } from '@app/core/ws/clients/fidelidade-ws.service';
import { InstitucionalWsService } from '@app/core/ws/clients/institucional-ws.service';
import { ListaWsService } from '@app/core/ws/clients/lista-ws.service';
import { NotificacaoWsService } from '@app/core/ws/clients/notificacao-ws.service';
import { ProdutoWsService } from '@app/core/ws/clients/produto-ws.service';
import { RedefinirSenhaWsService } from '@app/core/ws/clients/redefinir-senha-ws.service';
import { TextoWsService } from '@app/core/ws/clients/texto-ws.service';
import { TrocaDevolucaoService } from '@app/core/ws/clients/troca-devolucao.service';
import { StartupService } from '@app/shell/app/startup.service';
import { agenda, criarLoja, type LojaDemo, provideDemoStore, tokenDoCliente } from '@app/testing/demo-store';
import { ANA } from '@app/testing/visit';

/**
 * The new password and its confirmation match, and `password` is the one that the login calls
 * send. Nina's sign-up spreads in all three.
 */
const senhas = { password: 'segredo1', password_new: 'segredo2', password_confirm: 'segredo2' };
const endereco = {
  cep: '01001000',
  logradouro: 'Praça da Sé',
  numero: '1',
  bairro: 'Sé',
  cidade: 'São Paulo',
  sigla: 'SP',
};
/**
 * The data of a sign-up. `validarCliente` gets it as it stands, and `addCliente` gets it with the
 * passwords and captcha fields added.
 */
const nina = {
  nome: 'Nina',
  sobrenome: 'Melo',
  sexo: 'F',
  cpf: '863.288.970-36',
  data_nascimento: '01/02/1995',
  email: 'nina@mercado-demo.example',
  telefone_celular: '(11) 91234-5678',
  telefone_fixo: '',
  comunicacao_email: true,
  comunicacao_sms: true,
  termos_aceite: true,
  tipo_dispositivo: TipoDispositivo.APLICATIVO,
  aplicativo_em_revisao: false,
  endereco,
  tipo_cliente: TipoCliente.PESSOA_FISICA,
  codigo_indicacao: '',
};
const linha = { mercadoria_id: 9003, quantidade: 2, tipo: 1 };
/**
 * Takes the second slot in the agenda of delivery type 11, the type named in `criacao`. It is read
 * once, at load, so the purchase, its payment and the exchange all name the same slot. Without a
 * second slot it would be an empty text.
 */
const horario = agenda(11)[1]?.key ?? '';
const criacao = {
  carrinho_id: 7001,
  data_entrega: horario,
  data_original_entrega: horario,
  endereco_id: 501,
  tipo_entrega_id: 11,
  taxa_de_servico: 2.5,
};

/**
 * Prepares the state that a call needs. The scenes work on the data of the store directly, not
 * through a client, so the request under test isn't mixed with others.
 */
type Cena = (loja: LojaDemo) => unknown;
const comCarrinho: Cena = ({ mundo }) => mundo.compras.incluir({ clienteId: ANA, sessaoId: '' }, 1, [linha]);
/**
 * The cart has to come first, because `criacao` creates the purchase from a cart, number 7001. The
 * calls with this scene then refer to purchase 8801.
 */
const comCompra: Cena = (loja) => {
  comCarrinho(loja);
  loja.mundo.compras.criar({ clienteId: ANA, sessaoId: '' }, 1, criacao);
};
/**
 * The calls that confirm the code 123456 need a code to have been sent first.
 */
const comCodigo: Cena = ({ mundo }) => mundo.conta.enviarCodigo();

type Operacao<Client> = (client: Client) => Observable<unknown>;
/**
 * Turns one client and its calls into a row for the tests. A call stands alone or in a pair with
 * its scene. The first underscore is dropped from the class name, so that `_CepApiService` would
 * give `CepApiService`, the name that the first test looks for in the source.
 */
const de = <Client>(client: Type<Client>, ...operacoes: (Operacao<Client> | [Cena, Operacao<Client>])[]) => ({
  nome: client.name.replace('_', ''),
  operacoes: operacoes.map((operacao) => {
    const [cena, chamar] = Array.isArray(operacao) ? operacao : [undefined, operacao];
    // `texto` is the source of the arrow function, such as `(c) => c.getColecao(301)`. It labels
    // failures, and the first test searches it for `c.getColecao(`, so the parameter has to be
    // called `c`. The client is injected only when `chamar` runs: the table is built at load,
    // before `beforeEach` has set up the TestBed.
    return { cena, texto: String(chamar), chamar: () => chamar(TestBed.inject(client)) };
  }),
});

/**
 * A new method needs a sample call here, under its class. The ids must suit the demo store as it
 * stands after a reset and the scene, if there is one. A method may have several calls where an
 * optional argument matters, as `getCdsRetirada` with and without a postcode. Calls that need the
 * result of another go into one function: the exchange first reads purchase 8700 and sends its
 * products on, which covers `getDetalhesDaCompra` and `confirmaTrocaDevolucao` together.
 */
const clients = [
  de(
    AplicativoApiService,
    (c) => c.getAplicativo(7),
    (c) => c.getAplicativoFromLumetraFilialId(11),
  ),
  de(
    BannerApiService,
    (c) => c.getPorLocalizacao(1, 1, LocalizacaoBanner.OFERTAS),
    (c) => c.getPorLocalizacao(1, 1, LocalizacaoBanner.CLASSIFICACAO_MERCADOLOGICA, 'cm.id=10'),
    (c) => c.addClique(1001),
    (c) => c.addCliqueHomeOmni(1101),
  ),
  de(
    BuscaApiService,
    (c) => c.searchProdutosByTermo(1, 1, 'arroz branco', 'page=1', ''),
    (c) => c.quickSearchProdutosByTermo(1, 1, 'suco'),
    (c) => c.getSuggestionsByTermo(1, 'arroz'),
  ),
  de(
    CampanhaIndicacaoService,
    (c) => c.getCampanhaIndicacao(1),
    (c) => c.getDescontosIndicacao(1),
  ),
  de(
    CarrinhoService,
    (c) => c.getCarrinho(1, 1),
    [comCarrinho, (c) => c.removeCarrinho(7001)],
    (c) => c.getItensCarrinho(1, 1),
    (c) => c.getCarrinhoAnonimo(1, 1),
    (c) => c.setItemCarrinho(1, 1, { ...linha, observacao: 'Maduras', item_id: 9003 }),
    (c) => c.setListaItensCarrinho(1, 1, [linha]),
    [comCarrinho, (c) => c.removeItemCarrinho(1, 1, 6001)],
    [comCarrinho, (c) => c.verificaAlteracaoCdCarrinho(1, 1, 2)],
    (c) => c.situacaoCarrinhoSessaoCliente(1, 1),
    (c) => c.manterCarrinhoCliente(1),
    (c) => c.manterCarrinhoSessao(1, 1),
    (c) => c.verificaItensDesativados(1, 1),
  ),
  de(
    CentroDistribuicaoService,
    (c) => c.getCdsRetirada(1),
    (c) => c.getCdsRetirada(1, '01001000'),
    (c) => c.getCdsEntrega(1, '03003000'),
    (c) => c.getCentroDistribuicaoById(2),
    (c) => c.validarCentroDistribuicaoAutonomo(1, 4),
  ),
  de(
    CepApiService,
    (c) => c.validarCepAtendidoPelaFilial('01001000', 1),
    (c) => c.addSolicitacaoCep(1, '05005000', 'ana@mercado-demo.example'),
  ),
  de(ClassificacaoMercadologicaApiService, (c) => c.loadArvore(1, 1)),
  de(
    ClienteApiService,
    (c) => c.getEnderecosCliente(),
    (c) => c.getEnderecosEntrega(1),
    (c) => c.addEnderecoCliente(1, endereco),
    (c) => c.editEnderecoCliente({ id: 501, ...endereco }),
    (c) => c.deleteEnderecoCliente(502),
    (c) => c.validarCliente(nina, 1),
    (c) => c.addCliente({ ...nina, ...senhas, captchaToken: '', recaptcha: '', userExport: {} }, 1),
    (c) => c.editDadosCliente({ password: 'segredo1', nome: 'Ana Maria' }),
    (c) => c.getInformacoesCliente(),
    (c) => c.login(1, { usuario: '52998224725', password: 'segredo1', captchaToken: '' }),
    (c) => c.conferirSenha(1, { usuario: '52998224725', password: 'segredo1', captchaToken: '' }),
    (c) => c.alterarSenha(senhas),
    (c) => c.recuperarSenha(1, { contato: 'ana@mercado-demo.example', documento: '52998224725', captchaToken: '' }),
    (c) => c.solicitarExclusao(1, 'Mudei de cidade'),
    (c) => c.cadastroIncompleto(),
    (c) => c.buscarValidacaoPin(1),
    (c) => c.solicitarSMS(1, '11987651001'),
    (c) => c.solicitarSMSLogin(1, '11987651001', '52998224725'),
    (c) => c.consultaSolicitacaoSMS(1),
    [comCodigo, (c) => c.validarOTP(1, '123456')],
    [comCodigo, (c) => c.validarPinLogin(1, '123456', '11987651001', '52998224725')],
    (c) => c.invalidarUsuarioOTP(1, '11987651001'),
  ),
  de(
    ColecaoApiService,
    (c) => c.getColecoes(1, 1),
    (c) => c.getColecao(301),
  ),
  de(
    CompraApiService,
    (c) => c.getPrazoTrocaDevolucao(),
    [comCarrinho, (c) => c.criarCompra(1, 1, criacao)],
    (c) => c.getCompras(1),
    (c) => c.getCompra(1, 8700),
    (c) => c.getCompraEmProcesso(1),
    (c) => c.getPerguntasCompraComResposta(1, 8700),
    (c) => c.getComprasEmAberto(1),
    (c) => c.getTrocaDevolucao(1),
    (c) => c.getComprasTrocasDevolucao(1),
    (c) => c.cancelarCompra(1, 8704, 'Errei o endereço'),
    (c) => c.repetirCompra(1, 1, 8700),
    [comCompra, (c) => c.continuarComprando(1, 8801)],
    (c) => c.getTaxaServico(62, 1, 1),
  ),
  de(
    CupomApiService,
    (c) => c.getMeusCupons(),
    (c) => c.getMeusCuponsDisponiveis(),
  ),
  de(FilialAplicativoApiService, (c) => c.getStoreConfig(1)),
  de(
    FiltroApiService,
    (c) => c.getFiltroApiDepartamento(1, 1, 10),
    (c) => c.getFiltroApiSecao(1, 1, 51),
    (c) => c.getFiltroApiFavoritos(1, 1),
    [({ mundo }) => mundo.catalogo.numerar('arroz'), (c) => c.getFiltrosBusca(1, 1, 1)],
    (c) => c.getFiltrosColecao(1, 1, 301),
    (c) => c.getFiltroApiMinhaLista(31, 1, 1),
    (c) => c.getFiltrosOfertas(1, 1),
  ),
  de(FormaPagamentosApiService, (c) => c.getFormaPagamentos(1, 1, 11)),
  de(
    IframesApiService,
    (c) => c.getAll(1, 1),
    (c) => c.getIframeById(1, 1, 71),
  ),
  de(
    ListaApiService,
    (c) => c.getMinhasListas(1, 1),
    (c) => c.getListasCompartilhadas(1, 1),
    (c) => c.getMinhaLista(1, 1, 31),
    (c) => c.criarLista(1, { nome: 'Feira' }),
    (c) => c.editarLista(1, 1, { lista_id: 31, nome: 'Feira' }),
    (c) => c.participarLista(1, { slug: 'vaquinha-do-escritorio-35' }),
    (c) => c.excluirLista(1, 32),
  ),
  de(
    ListaItensApiService,
    (c) => c.getItensMinhaLista(1, 1, 31, 0, 2),
    (c) => c.adicionarItensListaNoCarrinho(1, 1, 33),
    (c) => c.atualizarItensMinhaLista({ minha_lista_id: 31, quantidade: 2, produto_id: 9001 }, 1, 1),
  ),
  de(LojaApiService, (c) => c.getInitialJWT('mercado-demo.example')),
  de(
    OmnichannelApiService,
    (c) => c.getFilialPorLumetraFilialId(11),
    (c) => c.getConfiguracoesPorFilialIdECdId(1, 1),
  ),
  de(OpcaoFaturamentoApiService, (c) => c.getOpcaoFaturamento(1, 1)),
  de(
    PerguntasApiService,
    (c) => c.getPerguntas(1),
    (c) => c.getPerguntas(1, 1),
    (c) => c.salvarRespostas(1, [{ cliente_pergunta_id: 31, resposta: 'Sim', compra_id: 8700 }]),
  ),
  de(
    ProdutoApiService,
    (c) => c.getProdutosByDepartamento(1, 1, 10, '', 2),
    (c) => c.getProdutosByTag(1, 1, 'preco-baixo'),
    (c) => c.getProdutosBySecao(1, 1, 51, '', 1),
    (c) => c.getFavoritos(1, 1),
    (c) => c.getVitrine(1, 1),
    (c) => c.getVitrinesDedicadas(1, 1, 401),
    (c) => c.getOfertasExclusivas(1, 1),
    (c) => c.getOfertasByTag(1, 1, 'festival-do-sabor', 3),
    (c) => c.getOfertasById(1, 1, 9501, '', 1),
    (c) => c.getTodasOfertas(1, 1, '', 1),
    (c) => c.getFavoritosByDepartamento(1, 1, 50, ''),
    (c) => c.getMaisVendidos(1, 1),
    (c) => c.getColecoes(1, 1, 301, '', 1),
    (c) => c.solicitarProduto(1, { produto: 'Tofu defumado', codigo_barras: '', observacao: '' }),
    (c) => c.getDetalhes(1, 1, 9001),
    (c) => c.getSimilaresCompare(1, 1, 9101),
    (c) => c.getSimilaresCompareDisponiveis(1, 1, 9101),
    (c) => c.getLeveTambem(1, 1, 9001),
    (c) => c.getCombo(1, 1, 9001),
    (c) => c.getAvaliacoes(1, 9001),
    (c) => c.aviseMeProdutoIndisponivel(1, 1, 9101),
  ),
  de(
    ReceitasService,
    (c) => c.getReceita(501),
    (c) => c.getReceitas(2),
    (c) => c.getIngredientes(1, 1, 1201),
    (c) => c.adicionarIngredientesNoCarrinho(1, 1, 1202),
  ),
  de(SessaoApiService, (c) => c.getSessaoId()),
  de(
    TermosUsoService,
    (c) => c.getTermosUso(1),
    (c) => c.getAprovacaoPendente(1),
    (c) => c.aprovarTermosUso(5),
  ),
  de(
    TipoEntregaApiService,
    (c) => c.realizaEntrega(1),
    (c) => c.getFretesPorCep(1, '01001000'),
    (c) => c.getTipoEntregaPadrao(1, 1, 501, 6, 8700),
    (c) => c.getTiposEntregasEndereco(1, 1, 501, 6, 6, TipoCliente.PESSOA_FISICA),
    (c) => c.getTipoEntrega(1, 1, 501, 6, 11),
    (c) => c.getHorarios(1, 1, 120),
  ),
  de(VitrineApiService, (c) => c.getVitrines(1, 1)),
  de(
    CartoesWsService,
    (c) => c.getCartoesSalvos(1, 1, 11),
    (c) => c.buscarBandeiraCartao(1, '411111', 'credito'),
    (c) => c.deletarCartao(61),
  ),
  de(
    CashbackWsService,
    (c) => c.getSaldoCashback(1),
    (c) => c.getExtratoCashback(1, new Date(2026, 0).toISOString(), new Date(2026, 2).toISOString()),
    (c) => c.alterarSenhaCashback(1, '123456'),
  ),
  de(
    ClienteWsService,
    (c) => c.logout(),
    (c) => c.registrarDispositivo('abc', Plataforma.ANDROID, 1),
    (c) => c.removerDispositivo('abc', 1),
  ),
  de(
    CompraWSService,
    [
      comCompra,
      (c) =>
        c.finalizarCompra(1, {
          id: 8801,
          tipo_fiscal: TipoFiscal.CUPOM_FISCAL,
          compra_pagamentos: [
            {
              valor: 22.4,
              parcelas: 1,
              forma_pagamento_id: 1,
              carteira_digital: false,
              debito: false,
              confirmado: false,
              valor_declarado: 50,
            },
          ],
          entrega: { id: 11, frete: 7.9, data_entrega: horario, horarios_formatados: [] },
          cupons: [],
          codigo: null,
          televendas: null,
          loja_autonoma: false,
          tipo_dispositivo: TipoDispositivo.APLICATIVO,
          taxa_de_servico: 2.5,
        }),
    ],
    [comCompra, (c) => c.cancelarPagamentoDigital(1, 8801, 9801)],
    [comCompra, (c) => c.verificarPagamentoDigital(1, 8801, 9801)],
  ),
  de(DescontoWsService, (c) => c.getDescontos({ compraId: 8700, formaPagamentoId: 21, codigo: 'DEZ', filialId: 1 })),
  de(
    FaleConoscoService,
    (c) => c.getAssuntos(),
    (c) =>
      c.enviarMensagem({
        assunto_id: 1,
        mensagem: 'Parabéns!',
        compra_id: '',
        nome: 'Ana',
        email: 'ana@mercado-demo.example',
        telefone: '11987651001',
        realizado: 'C',
        tipo_painel_mensagem_id: 1,
      }),
  ),
  de(FidelidadeWsService, (c) => c.getOfertasFidelidade(1, 8700)),
  de(InstitucionalWsService, (c) => c.getPaginasInstitucionais(1)),
  de(
    ListaWsService,
    (c) => c.getListaPerSlug(1, 'churrasco-da-turma-33'),
    (c) => c.getParticipantesMinhaLista(1, 33),
  ),
  de(
    NotificacaoWsService,
    (c) => c.getNotificacoes(1),
    (c) => c.saveToken('abc', Plataforma.ANDROID, 1),
    (c) => c.setNotificationRead(1),
    (c) => c.setNotificationReadByClient(1),
  ),
  de(ProdutoWsService, (c) =>
    c.addAvaliacao({ aprovado: false, avaliacao: '5', produto_id: 9001, descricao: 'Ótimo', cliente_id: ANA }),
  ),
  de(
    RedefinirSenhaWsService,
    (c) => c.verificaChaveAcesso('chave-valida'),
    (c) => c.redefinirSenha({ captchaToken: '', id: ANA, ...senhas }, 'chave-valida'),
  ),
  de(TextoWsService, (c) => c.getTextoPorSlug('termos-de-trocas')),
  de(
    TrocaDevolucaoService,
    (c) => c.getMotivos(CompraTipo.TROCA),
    (c) =>
      c.getDetalhesDaCompra(1, 8700).pipe(
        switchMap(({ produtos }) =>
          c.confirmaTrocaDevolucao(1, 1, {
            tipo_compra: CompraTipo.TROCA,
            tipo_reposicao: 'C',
            observacoes_do_cliente: '',
            compra_status_id: 9,
            frete: 0,
            tipo_fiscal: TipoFiscal.CUPOM_FISCAL,
            prevenda: false,
            endereco_id: 501,
            parent_id: 8700,
            tipo_entrega_id: 11,
            data_entrega: horario,
            data_original_entrega: horario,
            intervalo: 120,
            produtos_formatados: produtos.map((produto) => ({
              ...produto,
              quantidade_informada: 1,
              compra_reposicao_motivo_id: '1',
            })),
          }),
        ),
      ),
  ),
];

/** The names of lists that the app never uses, so that they may stay null. */
const NAO_LIDAS = ['errors', 'horarios_formatados_calendario', 'linhas'];

describe('every operation of the back ends', () => {
  const loja = criarLoja();
  const listas = new Set<string>();
  // Runs on a reply before it is turned into text. It notes the names of the lists for the last
  // test and sends on an equal copy, so the app gets the same JSON as without it.
  loja.http.addHook('preSerialization', async (_request, _reply, resposta) => {
    // JSON.stringify calls this with each value and the name of its field, and with an empty name
    // for the reply itself, which is skipped. The comma returns the value unchanged. A reply `{
    // data: [{ linhas: [] }] }` adds `data` and `linhas`: an empty array counts too.
    const anotar = (nome: string, valor: unknown) => (Array.isArray(valor) && nome && listas.add(nome), valor);
    return JSON.parse(JSON.stringify(resposta, anotar)) as unknown;
  });

  // The order matters: storage and store are reset before the startup, so that it doesn't pick up
  // what an earlier test left. The customer's token is set after it, and the calls then run as
  // `ANA`, whose cart the scenes fill.
  beforeEach(async () => {
    localStorage.clear();
    loja.reset();
    TestBed.configureTestingModule({ providers: provideDemoStore(loja) });
    await TestBed.inject(StartupService).asyncStartup();
    TestBed.inject(ClienteTokenService).setToken(tokenDoCliente(ANA));
  });

  // Finds the methods by reading the source files and names those that have no call in the table.
  // The paths are relative, so the tests have to run from the folder that holds `src`, and
  // subfolders aren't searched.
  it('is listed in `clients`', () => {
    const pastas = ['src/app/core/api/clients/', 'src/app/core/ws/clients/'];
    const arquivos = pastas.flatMap((pasta) => readdirSync(pasta).map((nome) => pasta + nome));
    const faltam = arquivos
      .filter((nome) => nome.endsWith('.service.ts'))
      .flatMap((nome) => {
        const codigo = readFileSync(nome, 'utf8');
        // The space after the name keeps it from matching a class whose name merely begins the
        // same way. A class missing from the table leaves `client` undefined, and then all the
        // methods found in it count as missing.
        const client = clients.find((listado) => codigo.includes(`class ${listado.nome} `));
        // Finds methods by layout: exactly two spaces, a name starting in lower case, then a
        // bracket. Code inside a method is indented further. A method behind `private` or `async`,
        // or with type parameters, doesn't match, so no call is asked for.
        const metodos = [...codigo.matchAll(/^ {2}(?!constructor)([a-z]\w+)\(/gm)].map(([, metodo]) => metodo);
        // The bracket is part of the search, so that a call of `getCompras(` doesn't count for
        // `getCompra`.
        return metodos.filter((metodo) => !client?.operacoes.some(({ texto }) => texto.includes(`c.${metodo}(`)));
      });
    expect(faltam).toEqual([]);
  });

  // Only the store is reset between the calls: the app's services live on for the whole test, so a
  // call such as `logout` may affect those after it. Failures are gathered rather than thrown, so
  // one run shows them all.
  it.each(clients)('is taken by the store as the app sends it: $nome', async ({ operacoes }) => {
    const recusadas: unknown[] = [];
    for (const { cena, texto, chamar } of operacoes) {
      loja.reset();
      cena?.(loja);
      // The default keeps a call that completes without a value from counting as an error.
      await lastValueFrom(chamar(), { defaultValue: null }).catch((error: unknown) => recusadas.push([texto, error]));
      // The store's own record of refusals counts too, since a client could turn a failed request
      // into a normal value. It is read before the next turn resets the store.
      recusadas.push(...loja.recusas.map((recusa) => [texto, recusa]));
    }
    expect(recusadas).toEqual([]);
  });

  // Makes a call three times: as usual, to learn which lists its reply holds, then with `data`
  // null, then with the other lists null. A null under one of those names that still reaches the
  // caller is a failure.
  it.each(clients)('has an empty list where the store sends null for one: $nome', async ({ operacoes }) => {
    const nulas: unknown[] = [];
    for (const { cena, texto, chamar } of operacoes) {
      loja.reset();
      cena?.(loja);
      // Drops the names from the startup and from the previous call, so that this call is tested
      // with its own lists only. The run that follows has no `catch`: a call that fails under
      // normal conditions ends the test.
      listas.clear();
      await lastValueFrom(chamar(), { defaultValue: null });
      const nomes = [...listas].filter((nome) => !NAO_LIDAS.includes(nome));
      // Test `data` apart from the other lists. They lie within `data`, so they would be missing if `data` were null.
      for (const listasNulas of [nomes.filter((nome) => nome === 'data'), nomes.filter((nome) => nome !== 'data')]) {
        // The earlier runs may have changed the store: without a fresh start, `excluirLista` would
        // look for a list that is already deleted.
        loja.reset();
        cena?.(loja);
        loja.ligar({ listasNulas });
        // A client may also answer a null list with an error. The text holds no null, so such a
        // call passes; what counts is a null handed to the app as a result.
        const resposta = await lastValueFrom(chamar(), { defaultValue: null }).catch(() => 'refused');
        // JSON.stringify serves just to walk through the value; its text is thrown away. The
        // wrapper gives the value itself the name `data`, so that a client that emits the bare
        // list is caught too if it emits null. Undefined isn't null and passes.
        JSON.stringify({ data: resposta }, (nome, valor: unknown) => {
          if (valor === null && listasNulas.includes(nome)) nulas.push([texto, nome]);
          return valor;
        });
      }
    }
    expect(nulas).toEqual([]);
  });
});
