import { inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type Observable, of, switchMap, take } from 'rxjs';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type ConsultaCep } from '@app/core/models/consulta-cep';
import { type Endereco } from '@app/core/models/endereco';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { chaveDoEndereco } from '@app/state/cart-checkout/endereco/chave-do-endereco';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

/** A question to the server: "Which stores deliver to this address?" */
export interface Pergunta {
  endereco: Endereco;
  /**
   * True for a marked address, false for the current address. For a marked address, the app first checks whether the
   * supermarket delivers to the CEP.
   */
  isNovo: boolean;
  /**
   * A counter that grows at each visit to the page and after a failure, so that the app asks about the same address
   * again.
   */
  vez: number;
}

export interface Resposta {
  pergunta: Pergunta | null;
  cds: CentroDistribuicao[];
  problema: 'apenas retirada' | 'cep não atendido' | 'cep sem resposta' | 'lojas sem resposta' | null;
}

/**
 * True if both questions are the same, so that the app needn't ask the store again.
 * - A marked address is compared by identity: each press on an address makes a new object, and must ask again.
 * - The current address is compared by id and CEP: it becomes a new object whenever the addresses are read.
 */
export const isMesmaPergunta = (uma: Pergunta | null, outra: Pergunta | null): boolean => {
  if (!uma || !outra || uma.vez !== outra.vez || uma.isNovo !== outra.isNovo) return uma === outra;
  return uma.isNovo
    ? uma.endereco === outra.endereco
    : chaveDoEndereco(uma.endereco) === chaveDoEndereco(outra.endereco);
};

/**
 * Asks which stores deliver to an address. After a failure it emits a `problema`, and later the stores, if a retry
 * succeeds.
 */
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
    const falhar = (problema: Resposta['problema']) => (falha: ApiError) => {
      this.recusaService.mostrar(falha);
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

  /**
   * Looks up whether the supermarket delivers to the CEP. Sends no request if the last look-up was about this CEP: a
   * visitor's CEP has already been looked up when it was typed.
   */
  private consultar(filialId: number, cep: string): Observable<Pick<ConsultaCep, 'cepAtendido' | 'apenasRetirada'>> {
    const { cep: consultado, cepAtendido, apenasRetirada } = this.ultimaConsulta() ?? {};
    const isConhecido = consultado === cep && typeof cepAtendido === 'boolean' && typeof apenasRetirada === 'boolean';
    return isConhecido ? of({ cepAtendido, apenasRetirada }) : this.cepFacade.consultar(filialId, cep);
  }
}
