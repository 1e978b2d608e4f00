import { computed, effect, ElementRef, inject, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type Params, Router } from '@angular/router';
import { dequal } from 'dequal/lite';
import { distinctUntilChanged } from 'rxjs';
import { injectInFront } from '@app/core/navigation/in-front';

/**
 * Calls `pedir` with the result of `consulta`, now and whenever this result changes, and scrolls the page to its top.
 * Ignores a null result. If the result changes while another page is in front, the call waits until the customer
 * returns.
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
 * Connects the page with its URL. `ler` applies the URL's parameters to the page. `escrever` returns the parameters that
 * the URL must have, so that the customer can reload and share the page. If it returns null, as in the phone app, the
 * URL stays as it is.
 */
export const acompanharEndereco = (ler: (params: Params) => void, escrever: () => Params | null): void => {
  const route = inject(ActivatedRoute);
  const router = inject(Router);
  const isInFront = injectInFront();
  const desejado = computed(escrever, { equal: dequal });
  let atual: Params = {};
  let lido: Params | null = null;
  let escrito: Params | null = null;

  // `queryParams` emits the same parameters again whenever the page is shown. Applying them again would undo the
  // customer's latest choices.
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
    // If another page is in front, changing the URL would take the customer back to this page.
    if (!isInFront()) return;
    if (!queryParams || dequal(queryParams, atual)) return;
    escrito = queryParams;
    // If the new URL only adds default values, replace the entry in the browser's history. With an additional
    // entry, the back button would only lead to this page again.
    const replaceUrl = dequal(queryParams, lido);
    lido = null;
    void router.navigate([], { relativeTo: route, queryParams, replaceUrl });
  });
};

export const paginaDe = ({ page }: Params): number => (/^[1-9]\d{0,8}$/.test(String(page)) ? Number(page) : 1);

export const enderecoDaPagina = (page: number): Params => (page === 1 ? {} : { page: String(page) });
