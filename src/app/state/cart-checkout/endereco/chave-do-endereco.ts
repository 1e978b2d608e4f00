import { type Endereco } from '@app/core/models/endereco';

/**
 * Identifies an address by its id and CEP. If the CEP of a saved address changes, other stores, delivery types and
 * prices apply.
 */
export const chaveDoEndereco = (endereco: Endereco | null): string | null =>
  endereco && `${endereco.id} ${endereco.cep}`;
