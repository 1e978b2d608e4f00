/*
 * Gives access to `data.vitrines` of one state feature: the full list, the list split by whether
 * `perfil_ids` is empty, or a single entry by its id.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  vitrineDedicadaFeatureKey,
  type VitrineDedicadaState,
} from '@app/state/catalogue-customer/vitrine-dedicada/vitrine-dedicada.reducer';

class VitrineDedicadaSelectors extends BaseSelectors<VitrineDedicadaState> {
  readonly getVitrines = this.select(({ data }) => data.vitrines);

  readonly getVitrinesSemPerfil = this.select(({ data }) =>
    data.vitrines.filter(({ perfil_ids }) => !perfil_ids.length),
  );

  readonly getVitrinesComPerfil = this.select(({ data }) =>
    data.vitrines.filter(({ perfil_ids }) => perfil_ids.length),
  );

  /** `vitrineId` is a string if it was taken from the URL. */
  getVitrineById(vitrineId: number | string) {
    // Both ids are compared as strings, so 7 matches '7'. Without a match, the selector gives
    // undefined.
    return this.select(({ data }) => data.vitrines.find(({ id }) => String(id) === String(vitrineId)));
  }
}

export const vitrineDedicadaSelectors = new VitrineDedicadaSelectors(vitrineDedicadaFeatureKey);
