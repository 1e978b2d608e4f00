import { type BannerCarousel, type BannerSlide } from '@app/core/models/banner';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { type Produto } from '@app/core/models/produto';

/** A selection of the store; its products may still be on their way. */
export interface Vitrine {
  id: number;
  title: string;
  produtos: Produto[] | null;
}

/** A part of the shop window, from edge to edge. Null: on its way. */
export type Secao = { chave: string } & (
  | { tipo: 'banners'; conteudo: BannerSlide[] | null; banners: BannerCarousel | null }
  | { tipo: 'departamentos'; conteudo: ClassificacaoMercadologica[] | null }
  | { tipo: 'produtos'; conteudo: Produto[] | null; title: string; path: string | null }
);

export interface NaVista {
  /** Of its element: a placeholder belongs to its place, so that none moves when a section before it is drawn. */
  chave: string;
  secao: Secao;
  /** Only its place is kept. */
  vaga: boolean;
}

export const temConteudo = ({ conteudo }: Secao): boolean => Boolean(conteudo?.length);

/** An empty section gives up its place when what follows is there to take it, or isn't waited for: else all would move up. */
export const comLugar = (secoes: Secao[], espera: boolean): Secao[] => {
  const falta = secoes.findIndex(({ conteudo }) => !conteudo);
  const decididas = espera && falta >= 0 ? secoes.slice(0, falta).findLastIndex(temConteudo) : secoes.length;
  return secoes.filter((secao, lugar) => !secao.conteudo || temConteudo(secao) || lugar > decididas);
};

/** How many can be drawn from the top. What comes later would push down all that stands below it. */
export const prontas = (secoes: Secao[]): number => {
  const falta = secoes.findIndex((secao) => !temConteudo(secao));
  return falta < 0 ? secoes.length : falta;
};

/** The first sections as they are, and then the places of the next ones: `minimo` in all, if there are so many. */
export const naVista = (secoes: Secao[], desenhadas: number, minimo: number): NaVista[] =>
  secoes.slice(0, Math.max(desenhadas + 1, minimo)).map((secao, lugar) => {
    const vaga = lugar >= desenhadas || !temConteudo(secao);
    return { secao, vaga, chave: vaga ? `vaga-${lugar}-${secao.chave}` : secao.chave };
  });
