/*
 * Decides by the login state whether a press becomes a request through the store or leads to the
 * login page. The service keeps no marks itself: what it reports comes from the store.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { map, type Observable, take } from 'rxjs';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { ProdutosIndisponiveisStore } from '@app/state/catalogue-customer/produto-pagina/produtos-indisponiveis.store';

/**
 * "Avise-me": asks the store to tell the customer when a product is back. Pages with products provide this service and
 * `ProdutosIndisponiveisStore`.
 */
@Injectable()
export class ProdutosIndisponiveisService {
  private readonly router = inject(Router);
  private readonly produtosIndisponiveis = inject(ProdutosIndisponiveisStore);

  readonly aviseMeEnviados$ = this.produtosIndisponiveis.aviseMeEnviados$;
  private readonly isLogged$ = inject(ClienteFacade).isLogged$;

  sendAviseMeProdutoIndisponivel(produtoId: number): void {
    // `take(1)` uses the login state at the moment of the press. Without it, a later login would
    // send the request again, and a later logout would open the login page.
    this.isLogged$.pipe(take(1)).subscribe((isLogged) => {
      if (isLogged) this.aviseMeRequest(produtoId);
      else this.redirectToLogin();
    });
  }

  getAviseMeEnviadoById$(produtoId: number): Observable<boolean> {
    // A product that was never requested has no entry, so it counts as not sent.
    return this.aviseMeEnviados$.pipe(map((enviados) => enviados[produtoId] ?? false));
  }

  aviseMeRequest(produtoId: number): void {
    this.produtosIndisponiveis.sendAviseMeProdutoIndisponivel({ produtoId });
  }

  redirectToLogin(): void {
    void this.router.navigateByUrl('/login');
  }
}
