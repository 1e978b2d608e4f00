/*
 * Remembers one store id per branch in the device's storage.
 */
import { type DeviceStorage } from '@app/core/environment/device-storage';
import { type Filial } from '@app/core/models/filial';

const chave = ({ id }: Filial) => `loja-da-filial-${id}`;

/**
 * A missing entry, 0 and text that isn't a number all give null, because `Number` yields 0 or
 * `NaN`.
 */
export const lojaLembrada = (storage: DeviceStorage, filial: Filial): number | null =>
  Number(storage.getItem(chave(filial))) || null;

export const lembrarLoja = (storage: DeviceStorage, filial: Filial, cdId: number): void =>
  storage.setItem(chave(filial), String(cdId));

export const esquecerLoja = (storage: DeviceStorage, filial: Filial): void => storage.removeItem(chave(filial));
