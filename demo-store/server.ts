/** Starts the demo store on this machine alone. PORT chooses the port, else any free one; QUIET leaves the address out. */
import { criarLoja } from './loja.ts';

const { http } = criarLoja({ avisar: (linha) => console.warn(linha) });
const endereco = await http.listen({ host: '127.0.0.1', port: Number(process.env['PORT'] ?? 0) });
if (!process.env['QUIET']) console.log(endereco);
