import { computed, effect, ElementRef, inject, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type Params, Router } from '@angular/router';
import { dequal } from 'dequal/lite';
import { distinctUntilChanged } from 'rxjs';
import { injectInFront } from '@app/core/navigation/in-front';

/**
 * Scrolls the page to its top and calls `pedir` with the query, now and after each change of the query. While another
 * page covers this page, changes wait, because Angular doesn't run the effects of a covered page.
 */
export const acompanhar = <Consulta>(consulta: () => Consulta | null, pedir: (consulta: Consulta) => void): void => {
  const pagina = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const atual = computed(consulta, { equal: dequal });
  effect(() => {
    const pedida = atual();
    if (pedida === null) return;
    const area = pagina.querySelector('.qor-page-content');
    if (area) area.scrollTop = 0;
    untracked(() => pedir(pedida));
  });
};

/**
 * For a page of the website: reads the page's query from the URL, and writes each new query into the URL. So the
 * customer can reload the page, share it, and come back to it.
 */
export const acompanharEndereco = (ler: (params: Params) => void, escrever: () => Params | null): void => {
  const route = inject(ActivatedRoute);
  const router = inject(Router);
  const isInFront = injectInFront();
  const desejado = computed(escrever, { equal: dequal });
  let atual: Params = {};
  let lido: Params | null = null;
  let escrito: Params | null = null;

  // The same parameters come again whenever the page is shown: reading them again would undo the customer's later
  // choices.
  route.queryParams.pipe(distinctUntilChanged(dequal), takeUntilDestroyed()).subscribe((params) => {
    atual = params;
    const isEscritoAqui = dequal(params, escrito);
    escrito = null;
    if (isEscritoAqui) return;
    ler(params);
    lido = untracked(desejado);
  });
  effect(() => {
    const queryParams = desejado();
    // Change the URL only while this page is in front: on another page, the change would lead back to this page.
    if (!isInFront()) return;
    if (!queryParams || dequal(queryParams, atual)) return;
    escrito = queryParams;
    // If this change only adds the defaults to the opened URL, it must not add a step to the browser's history.
    const replaceUrl = dequal(queryParams, lido);
    lido = null;
    void router.navigate([], { relativeTo: route, queryParams, replaceUrl });
  });
};

/** The page number in the URL, or 1 if it is missing or invalid. */
export const paginaDe = ({ page }: Params): number => (/^[1-9]\d{0,8}$/.test(String(page)) ? Number(page) : 1);

export const enderecoDaPagina = (page: number): Params => (page === 1 ? {} : { page: String(page) });
