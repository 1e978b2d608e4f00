import { type HttpInterceptorFn, HttpResponse } from '@angular/common/http';
import { tap } from 'rxjs';

/**
 * The names of the fields that hold lists. `data` isn't here, because it holds a list only in some answers:
 * `ApiService.getLista` replaces null there.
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

/** Changes the record itself, not a copy: an answer may hold thousands of records, and no other code uses it yet. */
const preencher = (registro: Record<string, unknown>): void => {
  for (const nome in registro) {
    const valor = registro[nome];
    if (valor === null && LISTAS.has(nome)) registro[nome] = [];
    else if (typeof valor === 'object') preencher(valor as Record<string, unknown>);
  }
};

/** Replaces lists that the back ends send as null by empty lists, so that pages needn't check. */
export const listasNulasInterceptor: HttpInterceptorFn = (request, next) =>
  next(request).pipe(
    tap((event) => {
      if (event instanceof HttpResponse) preencher({ body: event.body });
    }),
  );
