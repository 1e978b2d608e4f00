/**
 * Choices for the customer's gender: a code and its Portuguese label.
 */
export const GeneroOptions = [
  { value: 'N', text: 'Prefiro não informar' },
  { value: 'F', text: 'Feminino' },
  { value: 'M', text: 'Masculino' },
] as const;
