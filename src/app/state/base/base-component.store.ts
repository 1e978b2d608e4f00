import { ComponentStore } from '@ngrx/component-store';
import { type BaseState } from '@app/state/base/base-state';
import { isLoaded, RequestStatus } from '@app/state/base/request-status';

/** Base class for the state of a single page. The page provides its own instance, which is destroyed with the page. */
export abstract class BaseComponentStore<Data> extends ComponentStore<BaseState<Data>> {
  readonly data$ = this.select(({ data }) => data);
  readonly loading$ = this.select(({ status }) => status === RequestStatus.LOADING);
  readonly error$ = this.select(({ error }) => error);
  readonly loaded$ = this.select(({ status }) => isLoaded(status));

  constructor(data: Data) {
    super({ data, status: RequestStatus.PENDING, error: null });
  }

  updateData(data: Data): void {
    this.patchState({ data, status: RequestStatus.SUCCESS });
  }

  updateStatus(status: RequestStatus): void {
    this.patchState({ status });
  }

  updateError(error: unknown): void {
    this.patchState({ error, status: RequestStatus.ERROR });
  }
}
