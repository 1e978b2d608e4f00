import { type ApiError } from '@app/core/models/api';

/** Who has the password of the customer whose login was refused: the shop needs one of its own first. */
export const parceiroComSenha = (recusa: ApiError): string | undefined => recusa.error?.error?.marketplace;
