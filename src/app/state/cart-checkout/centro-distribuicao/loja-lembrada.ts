import { type DeviceStorage } from '@app/core/environment/device-storage';
import { type Filial } from '@app/core/models/filial';

const chave = ({ id }: Filial) => `loja-da-filial-${id}`;

/** The store of this branch that the device was left in; null where the branch's default will do. */
export const lojaLembrada = (storage: DeviceStorage, filial: Filial): number | null =>
  Number(storage.getItem(chave(filial))) || null;

export const lembrarLoja = (storage: DeviceStorage, filial: Filial, cdId: number | null): void => {
  if (cdId) storage.setItem(chave(filial), String(cdId));
  else storage.removeItem(chave(filial));
};
