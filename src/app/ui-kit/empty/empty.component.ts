import { Component, computed, inject, input } from '@angular/core';
import { ImagesPath } from '@app/core/environment/tokens';

/** A picture and a text, shown in place of an empty list. */
@Component({
  selector: 'qor-empty',
  templateUrl: './empty.component.html',
  styleUrl: './empty.component.scss',
  host: { '[attr.title]': 'null' }, // otherwise the browser shows `title` as a tooltip
})
export class EmptyComponent {
  /** URL of a picture that is drawn as a silhouette. A file name without a path means one of the app's own pictures. */
  readonly image = input('invitation.svg');
  readonly title = input('');
  readonly text = input('Nenhum Registro Encontrado.');
  readonly subtitle = input('');

  private readonly imagesPath = inject(ImagesPath);

  protected readonly mask = computed(() => {
    const image = this.image();
    return image && `url("${image.includes('/') ? '' : this.imagesPath}${image}")`;
  });
}
