import { type BannerCarousel, type BannerSlide } from '@app/core/models/banner';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { type Produto } from '@app/core/models/produto';

/** A part of the home page, as wide as the page. `conteudo` is null while it is loading. */
export type Secao = { chave: string } & (
  | { tipo: 'banners'; conteudo: BannerSlide[] | null; banners: BannerCarousel | null }
  | { tipo: 'departamentos'; conteudo: ClassificacaoMercadologica[] | null }
  | { tipo: 'produtos'; conteudo: Produto[] | null; title: string; path: string | null }
);

interface NaVista {
  /**
   * The key for `track`. A placeholder's key contains its position, so that Angular draws a new placeholder instead of
   * moving an old one: browsers count a moved element as a layout shift.
   */
  chave: string;
  secao: Secao;
  /** True if the section is shown as a placeholder. */
  vaga: boolean;
}

export const temConteudo = ({ conteudo }: Secao): boolean => Boolean(conteudo?.length);

/**
 * Removes the empty sections. With `espera`, an empty section stays as a placeholder until a section below it has
 * loaded and can take its place. Otherwise the rest of the page would move up.
 */
export const comLugar = (secoes: Secao[], espera: boolean): Secao[] => {
  const falta = secoes.findIndex(({ conteudo }) => !conteudo);
  const decididas = espera && falta >= 0 ? secoes.slice(0, falta).map(temConteudo).lastIndexOf(true) : secoes.length;
  return secoes.filter((secao, lugar) => !secao.conteudo || temConteudo(secao) || lugar > decididas);
};

/**
 * Returns how many sections can be drawn, counted from the top. The first section without content ends the count: once
 * it has loaded, it would push down everything below it.
 */
export const prontas = (secoes: Secao[]): number => {
  const falta = secoes.findIndex((secao) => !temConteudo(secao));
  return falta < 0 ? secoes.length : falta;
};

/**
 * Returns the sections that the page shows: the first `desenhadas` with their content, and the next one as a
 * placeholder. If these are fewer than `minimo`, adds more placeholders.
 */
export const naVista = (secoes: Secao[], desenhadas: number, minimo: number): NaVista[] =>
  secoes.slice(0, Math.max(desenhadas + 1, minimo)).map((secao, lugar) => {
    const vaga = lugar >= desenhadas || !temConteudo(secao);
    return { secao, vaga, chave: vaga ? `vaga-${lugar}-${secao.chave}` : secao.chave };
  });
