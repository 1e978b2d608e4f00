/*
 * Tests the pages for coupons, cashback, invitations and notifications through what a customer
 * sees and presses. `daAna` opens the shop, signs in, sets how the simulated server answers, and
 * opens the page. `loja.ligar` can change those answers in the middle of a test, for instance to
 * let a retry succeed. Beside the visible texts, tests check the recorded requests through
 * `feitos` and `enviados`.
 */
import { Router } from '@angular/router';
import { addDays, subDays } from 'date-fns';
import { ShareService } from '@app/core/device/share.service';
import { IsApp } from '@app/core/environment/tokens';
import { type Notificacao } from '@app/core/models/notificacao';
import { NotificacaoFacade } from '@app/state/catalogue-customer/notificacao/notificacao.facade';
import { espero } from '@app/testing/espero';
import { texto } from '@app/testing/texto';
import {
  abrirLoja,
  abrirPagina,
  ANA,
  apertar,
  ate,
  digitar,
  entrar,
  get,
  iniciar,
  naPagina,
  pausa,
  vejo,
} from '@app/testing/visit';

/**
 * Keeps the order of the document, so one `toEqual` checks the texts, their number and their
 * order.
 */
const textos = (em: Element, seletor: string) => [...em.querySelectorAll(seletor)].map(texto);

/**
 * The switches are set after signing in, so they don't affect the login, and before the page
 * opens, so its first reading meets them.
 */
const daAna = async (url: string, interruptores: object = {}) => {
  const aberta = await abrirLoja();
  await entrar(aberta.loja, ANA);
  aberta.loja.ligar(interruptores);
  return { ...aberta, pagina: await abrirPagina(url) };
};

describe('the coupons', () => {
  it('show only the amount if they have no reason', async () => {
    const data = [{ id: 1, valor: 7.5, utilizado: false, cupom_motivo: null }];
    const { pagina } = await daAna('/minha-conta/cupons-de-credito', { responder: { '/cupom_credito': { data } } });
    await vejo('R$ 7,50', pagina);
    // The exact match matters: a separator or an empty reason after the amount would fail it.
    expect(textos(pagina, 'qor-cupom b')).toEqual(['R$ 7,50']);
  });

  it('show the day on which they expire, without a time, on a wide screen too', async () => {
    vi.stubGlobal('innerWidth', 1280);
    // Puts the real width back even if an expectation fails, so later tests don't run on the wide
    // screen.
    onTestFinished(() => void vi.unstubAllGlobals());
    const { loja } = await abrirLoja([{ provide: IsApp, useValue: false }]);
    await entrar(loja, ANA);
    const pagina = await abrirPagina('/minha-conta/cupons-de-credito');
    await vejo('Produto em falta', pagina);
    // Takes the calendar day in UTC, as the part before the T. The expectation below turns it
    // round: 2026-03-08 becomes 08/03/2026.
    const [fim = ''] = addDays(new Date(), 3).toISOString().split('T');
    const cupons = textos(pagina, 'qor-cupom');
    expect(cupons[0]).toContain(`R$ 10,00 | Produto em falta`);
    expect(cupons[0]).toContain(`Termina em ${fim.split('-').reverse().join('/')}`);
    expect(cupons.filter((cupom) => cupom.includes('Expirado'))).toHaveLength(1);
    // A used coupon must not show an expiry date, hence the two conditions on the same text.
    expect(cupons.filter((cupom) => cupom.includes('Utilizado') && !cupom.includes('Termina em'))).toHaveLength(1);
  });
});

describe('the cashback', () => {
  it('reads each kind of movement, whoever the provider is', async () => {
    // Mixes two shapes of movement: one with `tipo_transacao` and `vlr_extrato`, the other with
    // `operation` and `value`. The kind arrives as a string in the first row and as a number in
    // the second. The last row has an unknown kind.
    const extrato = [
      { des_nsu: 7, des_obs: 'Compra', tipo_transacao: '1', dat_transacao: '2026-03-05', vlr_extrato: 5 },
      { tipo_transacao: 3, dat_transacao: '2026-03-05T23:10:00', vlr_extrato: 5 },
      { operation: 'A', eventDate: '05.03.26', value: -5 },
      { operation: 'A', eventDate: '0000-00-00 00:00:00', value: 5 },
      { operation: 'A', value: 5 },
      { operation: 'C', value: 5 },
      { operation: 'X', value: 5 },
    ];
    const { pagina } = await daAna('/cashback', { responder: { '/cashback/extrato': { success: true, extrato } } });
    await vejo('Compra Cancelada', pagina);
    // Row by row with the list above. An adjustment takes its sign from the value, so -5 gives a
    // minus, while a cancelled purchase shows a minus although its amount is positive. ISO dates
    // shrink to 05/03, `05.03.26` stays as it came, and a date of zeros is left out like a missing
    // one.
    expect(textos(pagina, 'li')).toEqual([
      'Crédito Compra NSU: 7 05/03 + R$ 5,00',
      'Compra Cancelada 05/03 - R$ 5,00',
      'Ajuste 05.03.26 - R$ 5,00',
      'Ajuste + R$ 5,00',
      'Ajuste + R$ 5,00',
      'Cancelamento + R$ 5,00',
      'Transação - R$ 5,00',
    ]);
  });

  it('loads older periods without a gap until there are no more movements', async () => {
    const { feitos, pagina } = await daAna('/cashback');
    // The number of rows after each reading: 5, then 8, then still 8, because the third period
    // brings nothing and ends the paging. The condition limits the presses to two, since the
    // button disappears after the third reading.
    for (const linhas of [5, 8, 8]) {
      await espero(() => expect(pagina.querySelectorAll('li')).toHaveLength(linhas));
      if (feitos('/extrato/').length < 3) await apertar(pagina, 'Mais movimentações');
    }
    await espero(() => expect(texto(pagina)).not.toContain('Mais movimentações'));
    // The last two segments of each address are the start and end of a period, decoded so that
    // they compare as ISO texts.
    const periodos = feitos('/extrato/').map((pedido) => decodeURIComponent(pedido).split('/').slice(-2));
    // Each later period must end exactly where the one before it began. With three periods, the
    // ends of the second and third are compared with the starts of the first and second.
    expect(periodos.slice(1).map(([, fim]) => fim)).toEqual(periodos.slice(0, -1).map(([inicio]) => inicio));
    // The first period begins 90 days before its own end, so the check doesn't depend on the clock
    // of the test.
    expect(periodos[0]?.[0]).toBe(subDays(periodos[0]?.[1] ?? '', 90).toISOString());
  });

  it.each(['saldo', 'extrato'])('reports a refusal instead of showing R$ 0,00: %s', async (leitura) => {
    // The refusal is an ordinary response with `success: false`, not an HTTP failure. Balance and
    // statement are refused in turn.
    const { pagina } = await daAna('/cashback', { responder: { [`/cashback/${leitura}`]: { success: false } } });
    await vejo('Erro ao tentar acessar cashback', pagina);
    expect(texto(pagina)).not.toContain('R$ 0,00');
  });

  it('shows a failure, and the statement on the next visit', async () => {
    const { loja, pagina } = await daAna('/cashback', { falhar: { '/cashback/extrato': 422 } });
    // Pressing this also proves that the failure comes with a way to contact the store.
    await apertar(pagina, 'Fale Conosco');
    await naPagina('/fale-conosco');
    loja.ligar({ falhar: {} });
    await vejo('Resgate na compra 8701', await abrirPagina('/cashback'));
  });

  it('keeps balance and statement when they can not be read again, and offers to retry', async () => {
    const { loja, pagina } = await daAna('/cashback');
    await vejo('Resgate na compra 8701', pagina);
    // Remembered before the failure, to compare balance and rows with what remains on the page
    // afterwards.
    const sabido = textos(pagina, '.saldo b, li');
    // Leaving and coming back makes the page read again. `pagina` still refers to the same element
    // after the return.
    await abrirPagina('/menu');
    // The path covers both balance and statement, so neither can be renewed.
    loja.ligar({ falhar: { '/cashback/': 503 } });
    await abrirPagina('/cashback');
    await vejo('Não foi possível carregar o cashback.', pagina);
    expect(textos(pagina, '.saldo b, li')).toEqual(sabido);
    loja.ligar({ falhar: {} });
    await apertar(pagina, 'Tentar novamente');
    await espero(() => expect(texto(pagina)).not.toContain('Não foi possível'));
  });

  it('takes a new password of six digits and returns to the statement', async () => {
    const { enviados, loja, pagina } = await daAna('/cashback');
    await apertar(pagina, 'Alterar Senha');
    await naPagina('/cashback/alterar-senha');
    const formulario = await abrirPagina('/cashback/alterar-senha');
    // Five digits break the rule for the length; six characters with a letter pass it and break
    // the rule for digits.
    for (const [senha, mensagem] of [
      ['12345', 'Informe pelo menos 6 caracteres.'],
      ['12345a', 'A senha deve ter apenas números.'],
    ] as const) {
      await digitar(formulario, 'Nova senha', senha);
      await digitar(formulario, 'Confirmar nova senha', senha);
      await apertar(formulario, 'Alterar Senha');
      await vejo(mensagem);
    }
    await digitar(formulario, 'Nova senha', '123456');
    await digitar(formulario, 'Confirmar nova senha', '123456');
    loja.ligar({ responder: { '/cashback/alterar-senha': { error: true, message: 'Senha muito simples' } } });
    await apertar(formulario, 'Alterar Senha');
    await vejo('Senha muito simples');
    // A single request: the two invalid passwords were stopped in the form. The confirmation isn't
    // sent along.
    expect(enviados('/cashback/alterar-senha')).toEqual([{ nova_senha: '123456' }]);
    loja.ligar({ responder: {} });
    await apertar(formulario, 'Alterar Senha', 2);
    await naPagina('/cashback');
    // After the refusal, pressing again with unchanged fields sends a second request, and this one
    // is accepted.
    expect(enviados('/cashback/alterar-senha')).toHaveLength(2);
  });

  it('offers no change of the password if the provider does not allow it', async () => {
    // Doesn't use `daAna`, because `iniciar` has to run between the switch and the sign-in.
    const { loja } = await abrirLoja();
    loja.ligar({ fidelidade: { vortice: { ativo: true, cashback: '1' } } });
    await iniciar(loja);
    await entrar(loja, ANA);
    const pagina = await abrirPagina('/cashback');
    // Waits for the balance first. On a page that is still empty, the absence checked next would
    // prove nothing.
    await vejo('R$ 30,00', pagina);
    expect(texto(pagina)).not.toContain('Alterar Senha');
  });
});

describe('inviting friends', () => {
  it('waits for the code in the customer’s record', async () => {
    const copiados: string[] = [];
    // Stands in for the browser's copy command and records the text of the textarea. `push`
    // returns the new length, so the comparison gives true, which reports a successful copy.
    document.execCommand = () => copiados.push(document.querySelector('textarea')?.value ?? '') > 0;
    const { loja } = await abrirLoja();
    await entrar(loja, ANA);
    // Delays the customer's record, so the page opens before the code is known. The checks below
    // then show that the code was awaited.
    loja.ligar({ demorar: { '/cliente/index': 500 } });
    await iniciar(loja);
    // Resolves at once, so no real dialog for sharing opens.
    const compartilhar = vi.spyOn(get(ShareService), 'shareLink').mockResolvedValue();
    const pagina = await abrirPagina('/convide-amigos');
    await vejo('Indique e ganhe', pagina);
    await apertar(pagina, /Copiar código/);
    await vejo('Código copiado!');
    await apertar(pagina, 'Compartilhar');
    expect(copiados).toEqual([`AMIGO${ANA}`]);
    // The amount contains a no-break space, written as an escape because it looks like an ordinary
    // one.
    expect(compartilhar).toHaveBeenCalledExactlyOnceWith({
      title: 'Indique e ganhe',
      text: 'Ganhe R$\u00a020,00 de desconto na primeira compra',
      url: `https://mercado-demo.example/convite/AMIGO${ANA}`,
      dialogTitle: 'Compartilhar com:',
    });
  });

  // Each row pairs the switches with the texts that must still appear. One missing part must not
  // hide the other: without a campaign, the rewards remain.
  it.each([
    [{ sem_campanha: true }, ['No momento não temos nenhuma campanha', 'Minhas recompensas', 'Indicação de Bruno']],
    [{ sem_recompensas: true }, ['Indique e ganhe', 'Minhas recompensas', 'Você ainda não ganhou']],
    [{ sem_campanha: true, sem_recompensas: true }, ['No momento não temos nenhuma campanha']],
    [
      { responder: { '/campanha-indicacoes': { success: false } } },
      ['Não foi possível carregar a campanha.', 'Minhas recompensas', 'Indicação de Bruno'],
    ],
  ])('says what is missing: %j', async (interruptores, esperados) => {
    const { pagina } = await daAna('/convide-amigos', interruptores);
    // The loop variable hides the helper `texto` only inside the loop; the line after it calls the
    // helper again.
    for (const texto of esperados) await vejo(texto, pagina);
    // The number of expected texts tells whether the heading is due: with three texts it must be
    // there, with one it must not.
    expect(texto(pagina).includes('Minhas recompensas')).toBe(esperados.length > 1);
  });
});

describe('a refused reading', () => {
  // Each row holds the page, the refused reading, the name used in the message, and a text that
  // appears after the retry.
  it.each([
    ['/notifications', '/loja/notificacoes', 'as notificações', 'Oferta'],
    ['/minha-conta/historico-de-compras', '/loja/compras', 'as compras', 'Compra 8700'],
    ['/convide-amigos', '/campanha-indicacoes', 'a campanha', 'Indique e ganhe'],
  ])('is reported and can be tried again: %s', async (url, leitura, nome, depois) => {
    const recusa = { success: false, error: 'Volte mais tarde' };
    const { loja, pagina } = await daAna(url, { responder: { [leitura]: recusa } });
    // The server's own words are looked for without a page, the general message inside the page. A
    // refusal has to produce both.
    await vejo('Volte mais tarde');
    await vejo(`Não foi possível carregar ${nome}.`, pagina);
    loja.ligar({ responder: {} });
    await apertar(pagina, 'Tentar novamente');
    await vejo(depois, pagina);
  });
});

describe('a notification', () => {
  // Builds an unread notification. `resto` is spread last, so a test can replace any of the
  // defaults.
  const avisar = (resto: Partial<Notificacao>): Notificacao => ({
    id: 90,
    titulo: 'Pão de queijo',
    descricao: '',
    cliente_notificacoes: [{ visualizada: false }],
    ...resto,
  });

  const abrir = async (avisos: Notificacao[]) => {
    const aberta = await abrirLoja();
    const { notificacoes } = aberta.loja.mundo.conteudo;
    // Replaces the content of the existing array, which the simulated shop holds, before the page
    // reads it.
    notificacoes.splice(0, notificacoes.length, ...avisos);
    await entrar(aberta.loja, ANA);
    const pagina = await abrirPagina('/notifications');
    await espero(() => expect(pagina.querySelectorAll('li')).toHaveLength(avisos.length));
    const destinos: string[] = [];
    // Records the destination instead of leaving, so several notifications can be pressed on the
    // same page. The parts are joined with slashes, as in /receita/501.
    vi.spyOn(get(Router), 'navigate').mockImplementation((partes) => {
      destinos.push(partes.join('/'));
      return Promise.resolve(true);
    });
    return { ...aberta, pagina, destinos };
  };

  it('opens the page that it is about', async () => {
    const oferta = {
      oferta_id: 9500,
      tag: 'combo',
      tipo_oferta_id: 4,
      data_final: addDays(new Date(), 1).toISOString(),
    };
    // Ten notifications lead to seven pages. The seventh and eighth lack a `foreign_key` and the
    // ninth has a kind without a page, so pressing them must lead nowhere.
    const { pagina, destinos } = await abrir(
      [
        { model: 'Produto', produto: { id: 9001, link: 'cesta' } },
        { model: 'Oferta', oferta },
        { model: 'Carrinho', foreign_key: 5 },
        { model: 'Receita', foreign_key: 501 },
        { model: 'DetalheDoPedido', foreign_key: 8704 },
        { model: 'ProdutoDetalhe', foreign_key: 9003, produto: { id: 1 } },
        { model: 'ProdutoDetalhe', produto: { id: 1 } },
        { model: 'DetalheDoPedido' },
        { model: 'push_transacional', foreign_key: 8704 },
        { model: 'Indicacoes' },
      ].map((aviso, n) => avisar({ ...aviso, id: n + 1 })),
    );
    for (const botao of pagina.querySelectorAll<HTMLElement>('li button')) botao.click();
    // The sixth entry shows that `foreign_key` wins over the id of the product, and that the link
    // is made from the title: Pão de queijo becomes pao-de-queijo.
    expect(destinos).toEqual([
      '/produto/9001/cesta',
      '/produto/9500/combo',
      '/carrinho',
      '/receita/501',
      '/minha-conta/detalhes-compra/8704',
      '/produto/9003/pao-de-queijo',
      '/convide-amigos',
    ]);
  });

  it('counts as read once it was pressed, but opens no page if it has expired', async () => {
    const ontem = subDays(new Date(), 1);
    const { enviados, pagina, destinos } = await abrir([
      avisar({ id: 1, model: 'Carrinho', data_final: ontem }),
      avisar({ id: 2, model: 'Carrinho', data_envio: ontem, cliente_notificacoes: [] }),
      avisar({ id: 3, model: 'Carrinho', data_envio: new Date(2024, 2, 5, 12) }),
    ]);
    // The second notification has no reading entry and therefore isn't marked as unread. Its date
    // of yesterday appears as a word, while an older one appears with its weekday; month 2 is
    // March, because months count from 0.
    expect(textos(pagina, 'li')).toEqual([
      'Não lida: Pão de queijo Expirado',
      'Pão de queijo Ontem',
      'Não lida: Pão de queijo Terça-feira, 05/03/2024',
    ]);
    const [expirada, semLeitura] = pagina.querySelectorAll<HTMLElement>('li button');
    expirada?.click();
    semLeitura?.click();
    // Two are unread at first. Pressing the expired one brings the count down to 1; the third
    // isn't pressed.
    await ate(get(NotificacaoFacade).quantidadeNaoLidas$, (naoLidas) => naoLidas === 1);
    // Leaves time for a surplus request to show up, since the next check expects exactly one.
    await pausa(50);
    expect(enviados('/set_notification_read')).toEqual([{ notificationId: 1 }]);
    // Only the second notification opens its page. The expired one was marked as read without
    // leading anywhere.
    expect(destinos).toEqual(['/carrinho']);
  });
});
