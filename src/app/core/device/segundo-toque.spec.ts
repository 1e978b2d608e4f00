/*
 * Presses buttons in two layers, a page and a dialog, and records which clicks get past the
 * listener that `ignorarSegundoToque` puts on the document.
 */
import { ignorarSegundoToque } from '@app/core/device/segundo-toque';

it('the second press of a double one reaches nothing that lies there only since the first', () => {
  ignorarSegundoToque();
  document.body.innerHTML = `
    <div class="ion-page"><button id="comprar"></button><button id="mais"></button></div>
    <div role="dialog"><button id="sim"></button></div>`;
  const ouvidos: string[] = [];
  document.body.onclick = ({ target }) => ouvidos.push((target as Element).id);
  const apertar = (id: string, detail: number) =>
    document.getElementById(id)?.dispatchEvent(new MouseEvent('click', { bubbles: true, detail }));

  apertar('sim', 1);
  // `detail` 2 marks a second press. The first hit the dialog, this one the page, so it is stopped
  // before `body` hears it.
  apertar('comprar', 2);
  expect(ouvidos).toEqual(['sim']);
  // Where a button has turned into two, the quick press is meant.
  apertar('comprar', 1);
  apertar('mais', 2);
  expect(ouvidos).toEqual(['sim', 'comprar', 'mais']);
});
