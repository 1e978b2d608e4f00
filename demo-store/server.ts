/**
 * Starts the demo store, which only this machine can reach. PORT chooses the port. With QUIET, the URL isn't printed.
 */
import { criarLoja } from './loja.ts';

const { http } = criarLoja({ avisar: (linha) => console.warn(linha) });
const port = Number(process.env['PORT'] ?? 0);
try {
  const endereco = await http.listen({ host: '127.0.0.1', port });
  if (!process.env['QUIET']) console.log(endereco);
} catch (erro) {
  const isOcupada = erro instanceof Error && 'code' in erro && erro.code === 'EADDRINUSE';
  console.error(isOcupada ? `Port ${port} is taken, perhaps by the demo store of another "npm start".` : erro);
  process.exitCode = 1;
}
