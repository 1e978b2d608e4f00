import { readdirSync, readFileSync } from 'node:fs';
import ts from 'typescript';

/**
 * Optional fields that the store always sends: without these, there would be nothing to buy, or the app would show
 * another sum than the store charges.
 */
const FICAM = ['carrinho_id', 'tipo_entrega_id', 'horarios_formatados', 'fidelidade', 'juros', 'parcelas_sem_juros'];

/** For each record in the app's `core/models/`: the names of its fields, and whether the field is optional. */
const registros: Map<string, boolean>[] = [];

const procurar = (no: ts.Node): void => {
  if (ts.isInterfaceDeclaration(no) || ts.isTypeLiteralNode(no)) {
    const campos = no.members.filter(ts.isPropertySignature);
    const registro = new Map(campos.map(({ name, questionToken }) => [name.getText(), questionToken !== undefined]));
    // Skip a record without required fields: it would seem to describe every object.
    if ([...registro.values()].includes(false)) registros.push(registro);
  }
  ts.forEachChild(no, procurar);
};

const pasta = new URL('../src/app/core/models/', import.meta.url);
for (const arquivo of readdirSync(pasta).filter((nome) => nome.endsWith('.ts'))) {
  const texto = readFileSync(new URL(arquivo, pasta), 'utf8');
  procurar(ts.createSourceFile(arquivo, texto, ts.ScriptTarget.Latest, true));
}

/**
 * Returns true if the app must do without this field. An answer doesn't name the types of its objects. So a field is
 * optional if a record that could describe `objeto` calls it optional, and no such record requires it.
 */
export const isOpcional = (objeto: object, campo: string): boolean => {
  // A flag that is true stays, because the app takes a missing flag for false.
  if (FICAM.includes(campo) || Reflect.get(objeto, campo) === true) return false;
  const possiveis = registros.filter((campos) => [...campos].every(([nome, opcional]) => opcional || nome in objeto));
  const respostas = possiveis.map((campos) => campos.get(campo));
  return respostas.includes(true) && !respostas.includes(false);
};
