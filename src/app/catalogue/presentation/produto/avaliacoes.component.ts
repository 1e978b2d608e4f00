/*
 * Shows a product's reviews, shortened until the customer asks for all, and takes a new review
 * through a form. The reviews are an input, while the expanded state and the open dialog are local
 * signals. A valid form goes to the parent as an event; nothing is saved here, so a new review
 * appears only once the parent passes it in.
 */
import { booleanAttribute, Component, computed, input, linkedSignal, output, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { ClassificacaoComponent } from '@app/catalogue/presentation/produto/classificacao.component';
import { toDate } from '@app/core/api/dates';
import { type AvaliacoesProduto } from '@app/core/models/avaliacao';
import { PageModule } from '@app/core/overlays/page.module';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { ProgressCircleModule } from '@app/ui-kit/progress-circle/progress-circle.module';

export interface AvaliacaoEnviada {
  descricao: string;
  /** From "1" to "5". */
  avaliacao: string;
}

/**
 * The number of comments in the shortened list. `hasMais` uses the same limit, so it becomes true
 * from the third comment on.
 */
const ALGUNS = 2;

@Component({
  selector: 'qor-avaliacoes',
  imports: [ButtonsModule, ClassificacaoComponent, FieldModule, PageModule, ProgressCircleModule, ReactiveFormsModule],
  templateUrl: './avaliacoes.component.html',
  styleUrl: './avaliacoes.component.scss',
  host: { '[class.desktop]': 'isDesktop()' },
})
export class AvaliacoesComponent {
  /** Null if the product has no reviews. */
  readonly avaliacao = input<AvaliacoesProduto | null>();
  readonly usuarioLogado = input(false, { transform: booleanAttribute });
  readonly isVerMenos = input(false, { transform: booleanAttribute });
  readonly isDesktop = input(false, { transform: booleanAttribute });

  readonly avaliacaoEnviada = output<AvaliacaoEnviada>();
  readonly verMaisClick = output();

  protected readonly openModal = signal(false);
  /**
   * Starts with the value of `isVerMenos` and returns to it whenever that input changes; in
   * between, the customer's own toggling holds.
   */
  protected readonly isTodos = linkedSignal(this.isVerMenos);
  protected readonly comentarios = computed(() => this.avaliacao()?.comentarios ?? []);
  /**
   * An undefined end makes `slice` return the whole list. The formatted date goes into a copy of
   * each comment, which leaves the input's records unchanged.
   */
  protected readonly exibidos = computed(() =>
    this.comentarios()
      .slice(0, this.isTodos() ? undefined : ALGUNS)
      .map((comentario) => ({ ...comentario, data: toDate(comentario.created_at)?.toLocaleDateString('pt-BR') })),
  );
  protected readonly hasMais = computed(() => this.comentarios().length > ALGUNS);
  protected readonly verMaisLabel = computed(() => {
    if (this.isDesktop()) return this.isTodos() ? 'Ver menos comentários' : 'Veja todos os comentários';
    return this.isTodos() ? 'Ver menos' : 'Ver mais';
  });

  /**
   * The rating starts as null, which `required` rejects, so a review cannot be sent before a
   * rating is chosen.
   */
  protected readonly formGroup = new FormGroup({
    classificacao: new FormControl<number | null>(null, Validators.required),
    comentario: new FormControl('', { nonNullable: true, validators: Validators.required }),
  });

  /**
   * The list toggles in both layouts, but the parent hears of it only outside the desktop one. The
   * event carries no value and fires on collapsing too.
   */
  protected verMaisClicked(): void {
    this.isTodos.update((isTodos) => !isTodos);
    if (!this.isDesktop()) this.verMaisClick.emit();
  }

  protected enviarAvaliacao(): void {
    // During the closing animation a second press still reaches the button: ignore it.
    if (!this.openModal()) return;
    // Has to come before the validity check, so that fields the customer never visited count as
    // touched when the form is refused.
    this.formGroup.markAllAsTouched();
    if (this.formGroup.invalid) return;
    const { classificacao, comentario } = this.formGroup.getRawValue();
    // The rating cannot be null at this point, since the form is valid; a 4 is sent as "4".
    this.avaliacaoEnviada.emit({ descricao: comentario, avaliacao: String(classificacao) });
    // Closing also activates the guard at the top, so each opening emits one review at most.
    this.openModal.set(false);
  }
}
