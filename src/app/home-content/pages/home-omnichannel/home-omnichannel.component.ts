/*
 * Builds the home page from a list of section configurations. `secoes` drops those with nothing to
 * draw, and the template chooses a component for each of the others by `tipo_visualizacao.id`,
 * with the carousel for any id that has no case of its own. Going to the search or the cashback
 * page happens here, whereas a retry is emitted, since the parent does the loading. During loading
 * the content stays in place but hidden, and the skeleton is drawn after it.
 */
import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { Router } from '@angular/router';
import { type ConfiguracaoOmnichannel } from '@app/core/models/configuracao-omnichannel';
import { TipoVisualizacaoBanner } from '@app/core/models/tabelas/tipo-visualizacao-banner';
import { CashbackComponent } from '@app/home-content/pages/home-omnichannel/destaque/cashback.component';
import { HomeOmnichannelSkeletonComponent } from '@app/home-content/pages/home-omnichannel/destaque/home-omnichannel-skeleton.component';
import { PreenchimentoCompletoHomeComponent } from '@app/home-content/pages/home-omnichannel/destaque/preenchimento-completo-home.component';
import { CarouselHomeComponent } from '@app/home-content/pages/home-omnichannel/secoes/carousel-home.component';
import { GridHomeComponent } from '@app/home-content/pages/home-omnichannel/secoes/grid-home.component';
import { HeaderModule } from '@app/shell/header/header.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';

/**
 * Hiding the content with a class, instead of removing it, keeps the header alive during a reload.
 * `$last` counts within the filtered list, so a dropped section can't take the last place. A known
 * cashback balance wins over the loading flag and stays visible while a new one is read.
 */
@Component({
  selector: 'qor-home-omnichannel',
  imports: [
    CarouselHomeComponent,
    CashbackComponent,
    GridHomeComponent,
    HeaderModule,
    HomeOmnichannelSkeletonComponent,
    NaoLidoComponent,
    PreenchimentoCompletoHomeComponent,
  ],
  template: `
    <h1 class="visually-hidden">Início</h1>
    <div [class.hidden]="isLoading()">
      <qor-header
        hiddenLogoOnError
        [class.fixo]="!isLogoFlutuante()"
        [logo]="headerLogo()"
        [fallbackImageUrl]="fallbackImageUrl()"
        [flutuante]="isLogoFlutuante()"
        (searchClick)="goToBusca($event.value)"
      />
      <!-- Tracks the object, not its id, so that the sections are drawn anew each time they are loaded. -->
      @for (secao of secoes(); track secao) {
        @switch (secao.tipo_visualizacao.id) {
          @case (tipos.PREENCHIMENTO_COMPLETO) {
            <qor-preenchimento-completo-home [configuracao]="secao" />
          }
          @case (tipos.CASHBACK) {
            @if (exibeCashback()) {
              <qor-cashback [value]="valorCashback()" (cardClick)="goToExtratoCashback()" />
            } @else if (isCashbackLoading()) {
              <qor-cashback isLoading />
            }
          }
          @case (tipos.GRID) {
            <qor-grid-home [configuracao]="secao" [last]="$last" [clienteLogado]="clienteLogado()" />
          }
          @default {
            <qor-carousel-home [configuracao]="secao" [last]="$last" />
          }
        }
      }
      @if (naoLida()) {
        <qor-nao-lido text="Não foi possível carregar a página." (tentarDeNovo)="tentarDeNovo.emit()" />
      }
    </div>
    @if (isLoading()) {
      <qor-home-omnichannel-skeleton />
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }

    .hidden {
      display: none;
    }

    .fixo {
      margin-bottom: 1rem;
    }
  `,
})
export class HomeOmnichannelComponent {
  private readonly router = inject(Router);

  /**
   * Null and undefined both lead to an empty list of sections.
   */
  readonly configuracoes = input<ConfiguracaoOmnichannel[] | null>();
  readonly exibeCashback = input(false, { transform: booleanAttribute });
  readonly valorCashback = input(0);
  /** True until it is known whether the customer has cashback. */
  readonly isCashbackLoading = input(false, { transform: booleanAttribute });
  readonly headerLogo = input('');
  readonly fallbackImageUrl = input('');
  readonly clienteLogado = input(false, { transform: booleanAttribute });
  /**
   * True by default, so the skeleton shows until the parent says otherwise.
   */
  readonly isLoading = input(true, { transform: booleanAttribute });
  readonly naoLida = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();

  protected readonly tipos = TipoVisualizacaoBanner;
  /**
   * `temConteudo` is declared below the class. This works because the function runs when the
   * signal is first read, after the whole module has been evaluated.
   */
  protected readonly secoes = computed(() => this.configuracoes()?.filter(temConteudo) ?? []);
  /**
   * Looks at the filtered list, so a poster section that was dropped leaves the header in its
   * fixed form, with a margin below.
   */
  protected readonly isLogoFlutuante = computed(() =>
    this.secoes().some(({ tipo_visualizacao: { id } }) => id === this.tipos.PREENCHIMENTO_COMPLETO),
  );

  protected goToExtratoCashback(): void {
    void this.router.navigateByUrl('/cashback');
  }

  /**
   * The term travels in the navigation state, so the address stays '/busca' without a query.
   */
  protected goToBusca(termo: string): void {
    void this.router.navigateByUrl('/busca', { state: { termo } });
  }
}

/**
 * A cashback section passes without banners, because it shows a balance instead. Any other section
 * without banners needs both a link and a description: a description alone would be a heading that
 * leads nowhere.
 */
const temConteudo = ({ tipo_visualizacao, banners, link, descricao }: ConfiguracaoOmnichannel): boolean =>
  tipo_visualizacao.id === TipoVisualizacaoBanner.CASHBACK || banners.length > 0 || Boolean(link && descricao);
