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
  /** For `track`. A placeholder's key contains its position, so that it doesn't move when a section above is drawn. */
  chave: string;
  secao: Secao;
  /** Shows a placeholder. */
  vaga: boolean;
}

export const temConteudo = ({ conteudo }: Secao): boolean => Boolean(conteudo?.length);

/**
 * Removes the empty sections. With `espera`, an empty section keeps its placeholder until a later section can be drawn
 * in its place: otherwise everything below would move up.
 */
export const comLugar = (secoes: Secao[], espera: boolean): Secao[] => {
  const falta = secoes.findIndex(({ conteudo }) => !conteudo);
  const decididas = espera && falta >= 0 ? secoes.slice(0, falta).findLastIndex(temConteudo) : secoes.length;
  return secoes.filter((secao, lugar) => !secao.conteudo || temConteudo(secao) || lugar > decididas);
};

/** How many sections can be drawn from the top. A missing section holds back all below, which it would push down. */
export const prontas = (secoes: Secao[]): number => {
  const falta = secoes.findIndex((secao) => !temConteudo(secao));
  return falta < 0 ? secoes.length : falta;
};

/** The first `desenhadas` sections, then placeholders: together at least `minimo`, if there are so many. */
export const naVista = (secoes: Secao[], desenhadas: number, minimo: number): NaVista[] =>
  secoes.slice(0, Math.max(desenhadas + 1, minimo)).map((secao, lugar) => {
    const vaga = lugar >= desenhadas || !temConteudo(secao);
    return { secao, vaga, chave: vaga ? `vaga-${lugar}-${secao.chave}` : secao.chave };
  });
