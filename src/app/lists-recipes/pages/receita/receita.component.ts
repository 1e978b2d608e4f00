import { Component, input, output } from '@angular/core';
import { VideoPlayerComponent } from '@app/catalogue/presentation/video/video-player.component';
import { type Receita } from '@app/core/models/receita';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { ImageModule } from '@app/ui-kit/image/image.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

@Component({
  selector: 'qor-receita',
  imports: [ButtonsModule, ImageModule, NaoLidoComponent, ScreenTitleModule, SkeletonModule, VideoPlayerComponent],
  templateUrl: './receita.component.html',
  styleUrl: './receita.component.scss',
})
export class ReceitaComponent {
  readonly receita = input<Receita>();
  readonly isLoading = input(false);

  readonly tentarDeNovo = output();
  readonly goToListaIngredientes = output<Receita>();
  readonly goToComprarIngredientes = output<Receita>();
}
