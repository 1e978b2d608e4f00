export interface ConsultaSms {
  telefone_celular_validado: boolean;
  /** ISO date and time at which the last SMS code expires. */
  expire_at?: string | null;
}
