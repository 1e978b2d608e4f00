import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { NgxMaskDirective } from 'ngx-mask';
import { provideEntradaDinheiro, valorDigitado } from '@app/core/shared/forms/entrada-dinheiro';

@Component({
  imports: [NgxMaskDirective, ReactiveFormsModule],
  providers: [provideEntradaDinheiro()],
  template: `<input mask="separator.2" [formControl]="valor" />`,
})
class PageComponent {
  readonly valor = new FormControl<string | number | null>(0);
}

describe('money entry', () => {
  it('shows reais and hands on a number', async () => {
    const fixture = TestBed.createComponent(PageComponent);
    await fixture.whenStable();
    const input = (fixture.nativeElement as HTMLElement).querySelector('input') as HTMLInputElement;
    const { valor } = fixture.componentInstance;
    expect(input.value).toBe('R$ 0,00');

    for (const [typed, shown, value] of [
      ['1234,56', 'R$ 1.234,56', 1234.56],
      ['-3', 'R$ 3', 3],
      ['', '', 0],
    ] as const) {
      input.value = typed;
      input.dispatchEvent(new Event('input'));
      expect([input.value, valorDigitado(valor.value)]).toEqual([shown, value]);
    }
    valor.setValue(87.3);
    await fixture.whenStable();
    expect([input.value, valorDigitado(valor.value)]).toEqual(['R$ 87,30', 87.3]);
  });
});
