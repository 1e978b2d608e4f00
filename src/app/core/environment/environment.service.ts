import { DOCUMENT, inject, Injectable } from '@angular/core';
import { ENVIRONMENT } from '@app/core/environment/environment';

/** The two values that every request to the back ends carries. */
@Injectable({ providedIn: 'root' })
export class EnvironmentService {
  private readonly environment = inject(ENVIRONMENT);
  private readonly document = inject(DOCUMENT);

  getDomain(): string {
    return this.environment.domainKey || this.document.location.hostname.replace('www.', '').replace('site.', '');
  }

  getOrgId(): number {
    return this.environment.orgId;
  }
}
