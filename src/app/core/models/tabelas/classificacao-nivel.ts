/**
 * Level names as exact texts: a comparison with "Secao", without accents, fails.
 */
export const ClassificacaoNivel = {
  DEPARTAMENTO: 'Departamento',
  SECAO: 'Seção',
  CATEGORIA: 'Categoria',
} as const;
export type ClassificacaoNivel = (typeof ClassificacaoNivel)[keyof typeof ClassificacaoNivel];
