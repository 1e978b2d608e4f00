import { type BannerCarousel, type BannerSlide } from '@app/core/models/banner';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { type Produto } from '@app/core/models/produto';

/** A showcase: products that the store has selected. */
export interface Vitrine {
  id: number;
  title: string;
  produtos: Produto[];
}

/** A full-width part of the home. `conteudo` is null while loading. */
export type Secao = { chave: string } & (
  | { tipo: 'banners'; conteudo: BannerSlide[] | null; banners: BannerCarousel | null }
  | { tipo: 'departamentos'; conteudo: ClassificacaoMercadologica[] | null }
  | { tipo: 'produtos'; conteudo: Produto[] | null; title: string; path: string | null }
);

export interface NaVista {
  /** For `track`. The key of a placeholder contains its position: at another position it is drawn anew, not moved. */
  chave: string;
  secao: Secao;
  /** The section is shown as a placeholder. */
  vaga: boolean;
}

export const temConteudo = ({ conteudo }: Secao): boolean => Boolean(conteudo?.length);

/**
 * Removes the empty sections. With `espera`, an empty section stays as a placeholder until a later section can take
 * its place: otherwise everything below would move up.
 */
export const comLugar = (secoes: Secao[], espera: boolean): Secao[] => {
  const falta = secoes.findIndex(({ conteudo }) => !conteudo);
  const decididas = espera && falta >= 0 ? secoes.slice(0, falta).findLastIndex(temConteudo) : secoes.length;
  return secoes.filter((secao, lugar) => !secao.conteudo || temConteudo(secao) || lugar > decididas);
};

/**
 * How many sections can be drawn, counted from the top. The first missing section ends the count: once it has loaded,
 * it would push down everything below it.
 */
export const prontas = (secoes: Secao[]): number => {
  const falta = secoes.findIndex((secao) => !temConteudo(secao));
  return falta < 0 ? secoes.length : falta;
};

/**
 * The first `desenhadas` sections, and at least one placeholder below them. Returns `minimo` entries or more, unless
 * there are fewer sections.
 */
export const naVista = (secoes: Secao[], desenhadas: number, minimo: number): NaVista[] =>
  secoes.slice(0, Math.max(desenhadas + 1, minimo)).map((secao, lugar) => {
    const vaga = lugar >= desenhadas || !temConteudo(secao);
    return { secao, vaga, chave: vaga ? `vaga-${lugar}-${secao.chave}` : secao.chave };
  });
