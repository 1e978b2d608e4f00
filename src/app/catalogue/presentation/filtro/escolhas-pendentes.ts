import { type Filtro } from '@app/core/models/filtro';

/**
 * Remembers the filter options that the customer has checked or unchecked, but not applied yet. `manterEm` repeats
 * these changes in new filters from the server.
 */
export class EscolhasPendentes {
  private readonly marcas = new Map<string, boolean>();

  get existem(): boolean {
    return this.marcas.size > 0;
  }

  anotar(antes: Filtro | undefined, depois: Filtro): void {
    depois.options.forEach(({ value, checked = false }, at) => {
      if (checked !== (antes?.options[at]?.checked ?? false)) this.marcas.set(`${depois.name} ${value}`, checked);
    });
  }

  manterEm(filtro: Filtro): Filtro {
    if (!this.existem) return filtro;
    const options = filtro.options.map((option) => {
      const checked = this.marcas.get(`${filtro.name} ${option.value}`);
      return checked === undefined ? option : { ...option, checked };
    });
    return { ...filtro, options };
  }

  esquecer(): void {
    this.marcas.clear();
  }
}
