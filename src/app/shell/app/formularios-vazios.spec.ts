import { enviarVazio } from '@app/testing/enviar-vazio';
import { abrirLoja, abrirPagina, apertar, entrar } from '@app/testing/visit';

/**
 * For each form: its page, the button that sends the form, and the buttons that open it. Forms that need more than that,
 * such as the later steps of the sign-up, are sent empty in the tests of their own pages.
 */
it.each<['a visitor' | 'a customer', url: string, enviar: string, ...abrir: string[]]>([
  ['a visitor', '/login', 'Entrar'],
  ['a visitor', '/login', 'Verificar Disponibilidade', 'Criar uma conta'],
  ['a visitor', '/clientes/redefinirSenha', 'Avançar'],
  ['a visitor', '/clientes/redefinirSenha/chave-valida', 'Avançar'],
  ['a visitor', '/validar-telefone/login', 'Confirmar'],
  ['a visitor', '/fale-conosco', 'Enviar Mensagem', 'Mensagem'],
  ['a visitor', '/institucional/simulador-de-frete', 'Calcular'],
  ['a visitor', '/nao-encontrado', 'Enviar Solicitação'],
  ['a customer', '/minha-conta/dados-cadastrais', 'Salvar'],
  ['a customer', '/minha-conta/dados-cadastrais', 'Confirmar', 'Salvar'],
  ['a customer', '/minha-conta/alterar-senha', 'Validar Senha'],
  ['a customer', '/minha-conta/endereco', 'Salvar'],
  ['a customer', '/cashback/alterar-senha', 'Alterar Senha'],
  ['a customer', '/minhas-listas', 'Confirmar', 'Nova Lista'],
  ['a customer', '/produto/9001/cesta', 'Enviar avaliação', 'Avaliar'],
  ['a customer', '/resumo-compra/perguntas/resumo?idCompra=8700', 'Salvar Respostas'],
])('%s at %s who presses "%s" with empty fields is told what is missing', async (quem, url, enviar, ...abrir) => {
  const { loja } = await abrirLoja();
  if (quem === 'a customer') await entrar(loja);
  const pagina = await abrirPagina(url);
  for (const botao of abrir) await apertar(pagina, botao);
  await enviarVazio(document.body, enviar);
});
