import { type HttpInterceptorFn, HttpResponse } from '@angular/common/http';
import { tap } from 'rxjs';

/** The names under which the back ends' records hold lists. An answer's own `data` is for `ApiService.getLista`. */
const LISTAS = new Set(
  (
    'assuntos banners bloqueios cartoes children cliente_notificacoes cliente_pergunta_opcoes colecoes comentarios ' +
    'compraReposicaoMotivos compra_descontos compra_pagamentos descontos disponiveis extrato faixas_precos familia ' +
    'filiais filtro filtros formas_pagamento horarios_formatados imagens itemAtualizado itemNaoAtualizados itens ' +
    'itensCarrinhoAntigo itens_atualizados localizacaoArquivos notificacoes options paginas perfil_ids produtos ' +
    'produtos_formatados slides tags tipos users videos'
  ).split(' '),
);

/** A plain walk: an answer may hold thousands of records, and nobody has it yet, so nothing needs a copy. */
const preencher = (registro: Record<string, unknown>): void => {
  for (const nome in registro) {
    const valor = registro[nome];
    if (valor === null && LISTAS.has(nome)) registro[nome] = [];
    else if (typeof valor === 'object') preencher(valor as Record<string, unknown>);
  }
};

/** Where the records promise a list, null is an empty one. A field that is absent stays so. */
export const listasNulasInterceptor: HttpInterceptorFn = (request, next) =>
  next(request).pipe(
    tap((event) => {
      if (event instanceof HttpResponse) preencher({ body: event.body });
    }),
  );
