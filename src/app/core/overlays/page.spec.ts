import { TestBed } from '@angular/core/testing';
import { PageService } from '@app/core/overlays/page.service';
import { provideBackEnds } from '@app/testing/back-ends';

it('shows a formatted text over the whole page, until it is closed', () => {
  const target = document.createElement('div');
  target.id = 'component-injector-target';
  document.body.append(target);
  // In a browser, most pages hide their title bar. A long text must show its title bar, which has the only button that
  // closes the text.
  TestBed.configureTestingModule({ providers: [provideBackEnds({ isApp: false })] });

  const shown = () => [target.querySelector('h1')?.textContent, target.querySelector('.text:not(:has(h1))')?.innerHTML];
  const open = (title: string, text: string) => {
    TestBed.inject(PageService).openPage({ title, text });
    TestBed.tick();
  };
  open('Termo De Uso', '');
  open('Política', '<p onclick="alert(1)">Dados <b>pessoais</b></p>');
  expect(shown()).toEqual(['Política', '<p>Dados <b>pessoais</b></p>']);

  target.querySelector('button')?.click();
  TestBed.tick();
  expect(target.textContent).toBe('');

  open('Política', 'De novo');
  expect([shown(), target.childElementCount]).toEqual([['Política', 'De novo'], 1]);
  target.remove();
});
