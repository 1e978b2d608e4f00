/** How the validation of the customer's mobile number stands. */
export interface ConsultaSms {
  telefone_celular_validado: boolean;
  /** ISO date and time at which the code sent last expires. */
  expire_at?: string | null;
}
