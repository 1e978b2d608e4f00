/*
 * Builds the path from the home page through the product's department to the product itself.
 */
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { type Produto } from '@app/core/models/produto';
import { type BreadcrumbItem } from '@app/ui-kit/breadcrumb/breadcrumb.component';

/** Returns the breadcrumbs of a product's page. Empty until departments and product have loaded. */
export const produtoBreadcrumb = (
  arvore: ClassificacaoMercadologica[] | null | undefined,
  produto: Produto | undefined,
): BreadcrumbItem[] => {
  if (!arvore || !produto) return [];
  // Searches the departments and their direct children, not deeper levels. If nothing matches, the
  // middle breadcrumb is left out and "Home" and the product remain.
  const no = arvore
    .flatMap((departamento) => [departamento, ...(departamento.children ?? [])])
    .find(({ classificacao_mercadologica_id: id }) => id === produto.classificacao_mercadologica_id);
  return [
    { label: 'Home', link: 'home' },
    ...(no ? [{ label: no.descricao, link: `departamentos${no.link}` }] : []),
    { label: produto.descricao ?? '', link: '' },
  ];
};
