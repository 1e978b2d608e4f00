import { DOCUMENT, inject, Injectable } from '@angular/core';
import { storeDomain } from '@app/core/api/store-api';
import { ENVIRONMENT } from '@app/core/environment/environment';

/** The store's domain and organisation, which are sent with the requests to the store API and the web services. */
@Injectable({ providedIn: 'root' })
export class EnvironmentService {
  private readonly environment = inject(ENVIRONMENT);
  private readonly document = inject(DOCUMENT);

  getDomain(): string {
    return storeDomain(this.environment, this.document.location.hostname);
  }

  getOrgId(): number {
    return this.environment.orgId;
  }
}
