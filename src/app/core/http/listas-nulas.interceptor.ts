import { type HttpInterceptorFn, HttpResponse } from '@angular/common/http';
import { tap } from 'rxjs';

/**
 * The names of the fields that hold lists. `data` isn't here, because it holds a list only in some answers. For these
 * answers, `ApiService.getLista` replaces null by an empty list.
 */
const LISTAS = new Set(
  (
    'assuntos banners bloqueios cartoes children cliente_notificacoes cliente_pergunta_opcoes colecoes comentarios ' +
    'compraReposicaoMotivos compra_descontos compra_pagamentos descontos disponiveis extrato faixas_precos familia ' +
    'filiais filtro filtros formas_pagamento horarios_formatados imagens itemAtualizado itemNaoAtualizados itens ' +
    'itensCarrinhoAntigo itens_atualizados localizacaoArquivos notificacoes options paginas perfil_ids produtos ' +
    'produtos_formatados slides tags tipos users videos'
  ).split(' '),
);

/**
 * Replaces null lists by empty lists in the record itself, not in a copy. Copying would be slow, because an answer may
 * hold thousands of records.
 */
const preencher = (registro: Record<string, unknown>): void => {
  for (const nome in registro) {
    const valor = registro[nome];
    if (valor === null && LISTAS.has(nome)) registro[nome] = [];
    else if (typeof valor === 'object') preencher(valor as Record<string, unknown>);
  }
};

/**
 * Replaces null by an empty list wherever the back ends should have sent a list, so that pages needn't check for null.
 */
export const listasNulasInterceptor: HttpInterceptorFn = (request, next) =>
  next(request).pipe(
    tap((event) => {
      if (event instanceof HttpResponse) preencher({ body: event.body });
    }),
  );
