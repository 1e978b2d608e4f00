/** The first option is the form's initial value. */
export const GeneroOptions = [
  { value: 'N', text: 'Prefiro não informar' },
  { value: 'F', text: 'Feminino' },
  { value: 'M', text: 'Masculino' },
] as const;
