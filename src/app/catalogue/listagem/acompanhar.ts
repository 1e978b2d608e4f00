import { computed, effect, ElementRef, inject, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type Params, Router } from '@angular/router';
import { dequal } from 'dequal/lite';
import { distinctUntilChanged } from 'rxjs';
import { injectInFront } from '@app/core/device/in-front';

/**
 * Asks for what the query names, now and after each real change, and shows it from its top. A covered page asks for
 * nothing: the outlet takes it out of change detection, and its effects with it.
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
 * In a browser: what the address says is read into the page's query, and each new query is written into the address,
 * so that it can be reloaded, shared and gone back to.
 */
export const acompanharEndereco = (ler: (params: Params) => void, escrever: () => Params | null): void => {
  const route = inject(ActivatedRoute);
  const router = inject(Router);
  const isInFront = injectInFront();
  const desejado = computed(escrever, { equal: dequal });
  let atual: Params = {};
  let lido: Params | null = null;
  let escrito: Params | null = null;

  // The page gets its parameters again whenever it is shown: equal ones would undo what was chosen since.
  route.queryParams.pipe(distinctUntilChanged(dequal), takeUntilDestroyed()).subscribe((params) => {
    atual = params;
    const isEco = dequal(params, escrito);
    escrito = null;
    if (isEco) return;
    ler(params);
    lido = untracked(desejado);
  });
  effect(() => {
    const queryParams = desejado();
    // While the customer is leaving, writing the address would lead back here: that waits for the page's return.
    if (!isInFront()) return;
    if (!queryParams || dequal(queryParams, atual)) return;
    escrito = queryParams;
    // An address that only gets completed is no step of its own. After the first step nothing is completed any more.
    const replaceUrl = dequal(queryParams, lido);
    lido = null;
    void router.navigate([], { relativeTo: route, queryParams, replaceUrl });
  });
};

/** The page that an address names: anything but a whole number from 1 up counts as absent. */
export const paginaDe = ({ page }: Params): number => (/^[1-9]\d{0,8}$/.test(String(page)) ? Number(page) : 1);

export const enderecoDaPagina = (page: number): Params => (page === 1 ? {} : { page: String(page) });
