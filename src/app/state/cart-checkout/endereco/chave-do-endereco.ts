import { type Endereco } from '@app/core/models/endereco';

/** Identifies an address by id and CEP: a saved address whose CEP has changed gets other stores, types and prices. */
export const chaveDoEndereco = (endereco: Endereco | null): string | null =>
  endereco && `${endereco.id} ${endereco.cep}`;
