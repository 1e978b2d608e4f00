import { inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type Observable, of, switchMap, take } from 'rxjs';
import { lugar } from '@app/cart-delivery/pages/entrega-retirada/fluxo/loja-recusada.service';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type ConsultaCep } from '@app/core/models/consulta-cep';
import { type Endereco } from '@app/core/models/endereco';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

/** Which stores deliver to this address? */
export interface Pergunta {
  endereco: Endereco;
  /** It is marked, not in force: whether its CEP gets deliveries has yet to be looked up. */
  isNovo: boolean;
  /** With each visit, and after a failure, the same question is another one. */
  vez: number;
}

export interface Resposta {
  pergunta: Pergunta | null;
  cds: CentroDistribuicao[];
  problema: 'apenas retirada' | 'cep não atendido' | 'cep sem resposta' | 'lojas sem resposta' | null;
}

/** Each press on an address asks anew. The one in force may come in a new record, and be the same. */
export const isMesmaPergunta = (uma: Pergunta | null, outra: Pergunta | null): boolean => {
  if (!uma || !outra || uma.vez !== outra.vez || uma.isNovo !== outra.isNovo) return uma === outra;
  return uma.isNovo ? uma.endereco === outra.endereco : lugar(uma.endereco) === lugar(outra.endereco);
};

/** Who delivers where. A failure is an answer too: the customer is told, and a better one may follow. */
@Injectable({ providedIn: 'root' })
export class LojasDoEnderecoService {
  private readonly cdFacade = inject(CdFacade);
  private readonly cepFacade = inject(CepFacade);
  private readonly filialFacade = inject(FilialFacade);
  private readonly recusaService = inject(RecusaService);
  private readonly ultimaConsulta = toSignal(this.cepFacade.getData$);

  perguntar(pergunta: Pergunta): Observable<Resposta> {
    const { cep } = pergunta.endereco;
    const responder = (problema: Resposta['problema'], cds: CentroDistribuicao[] = []) => ({ pergunta, cds, problema });
    const falhar = (problema: Resposta['problema']) => (error: ApiError) => {
      this.recusaService.mostrar(error);
      return responder(problema);
    };
    return this.filialFacade.filial$.pipe(
      take(1),
      switchMap(({ id }) => {
        const cds$ = this.cdFacade
          .getCentroDistribuicaoEntrega(id, cep)
          .pipe(mapLeitura({ next: (cds) => responder(null, cds), error: falhar('lojas sem resposta') }));
        if (!pergunta.isNovo) return cds$;
        return this.consultar(id, cep).pipe(
          mapLeitura({
            next: ({ cepAtendido, apenasRetirada }) => {
              if (!cepAtendido) return responder('cep não atendido');
              return apenasRetirada ? responder('apenas retirada') : null;
            },
            error: falhar('cep sem resposta'),
          }),
          switchMap((resposta) => (resposta ? of(resposta) : cds$)),
        );
      }),
    );
  }

  /** A visitor's has just been looked up. */
  private consultar(filialId: number, cep: string): Observable<Pick<ConsultaCep, 'cepAtendido' | 'apenasRetirada'>> {
    const { cep: consultado, cepAtendido, apenasRetirada } = this.ultimaConsulta() ?? {};
    const isConhecido = consultado === cep && typeof cepAtendido === 'boolean' && typeof apenasRetirada === 'boolean';
    return isConhecido ? of({ cepAtendido, apenasRetirada }) : this.cepFacade.consultar(filialId, cep);
  }
}
