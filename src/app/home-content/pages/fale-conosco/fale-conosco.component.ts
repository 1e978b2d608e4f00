/*
 * Presents the contact page in two tabs: cards for e-mail, phone and WhatsApp, and a form for a
 * message. Contacts, subjects and purchases come in as inputs, and the form's events are passed on
 * as outputs, so loading and sending are left to the parent. The cards are computed from
 * `relacionamentoCliente`, with helpers that strip, format and encode the raw values.
 */
import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Compra } from '@app/core/models/compra';
import { Masks } from '@app/core/shared/forms/masks';
import { type Assunto } from '@app/core/ws/clients/fale-conosco.service';
import { ContatoCardComponent } from '@app/home-content/pages/fale-conosco/contato-card.component';
import {
  FormMensagemComponent,
  type MensagemDigitada,
} from '@app/home-content/pages/fale-conosco/form-mensagem.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { TabsModule } from '@app/ui-kit/tabs/tabs.module';

type Contato = keyof NonNullable<CentroDistribuicao['relacionamento_cliente']>;
/**
 * Every key must be present, but its value may be null or undefined, so the parent has to state
 * each contact explicitly.
 */
type RelacionamentoCliente = Record<Contato, string | null | undefined>;

@Component({
  selector: 'qor-fale-conosco',
  imports: [ContatoCardComponent, FormMensagemComponent, ScreenTitleModule, TabsModule],
  template: `
    <qor-screen-title #bar title="Fale Conosco" leftIcon="icon-arrow_back" leftIconColor="secondary" />
    <qor-wide-title [bar]="bar" />
    <qor-tab-group (tabChange)="tabChange.emit($event)">
      <qor-tab label="Contato">
        <div class="column">
          @for (contato of contatos(); track contato.nome) {
            <qor-contato-card [icon]="contato.icon" [nome]="contato.nome" [link]="contato.link">
              {{ contato.texto }}
            </qor-contato-card>
          }
        </div>
      </qor-tab>
      <qor-tab label="Mensagem">
        <qor-form-mensagem
          class="column"
          [assuntos]="assuntos()"
          [compras]="compras()"
          [usuarioLogado]="usuarioLogado()"
          [opcoesNaoLidas]="opcoesNaoLidas()"
          (tentarDeNovo)="tentarDeNovo.emit()"
          (formSubmitted)="sendMessage.emit($event)"
        />
      </qor-tab>
    </qor-tab-group>
  `,
  styles: `
    :host {
      display: block;
    }

    qor-wide-title,
    qor-tab-group {
      max-width: 40rem;
      margin: 0 auto;
    }

    qor-wide-title {
      padding: 1rem 0.938rem 0.5rem;
    }

    .column {
      display: flex;
      flex-direction: column;
      padding: 0.75rem 0.938rem 2rem;
      gap: 0.75rem;
    }
  `,
})
export class FaleConoscoComponent {
  private readonly whatsappUrl = inject(ENVIRONMENT).whatsappUrl;

  readonly relacionamentoCliente = input.required<RelacionamentoCliente>();
  readonly assuntos = input<Assunto[]>([]);
  readonly compras = input<Compra[]>([]);
  readonly usuarioLogado = input(false, { transform: booleanAttribute });
  readonly opcoesNaoLidas = input(false, { transform: booleanAttribute });

  readonly tabChange = output<number>();
  readonly tentarDeNovo = output();
  readonly sendMessage = output<MensagemDigitada>();

  /**
   * Each `link` starts with a check of its value, so a missing contact passes a falsy link on and
   * its card isn't clickable. The three cards are there in any case. WhatsApp also needs a
   * configured `whatsappUrl`; without one the number is shown as plain text.
   */
  protected readonly contatos = computed(() => {
    const { email, telefone, whatsapp, mensagem_whatsapp } = this.relacionamentoCliente();
    return [
      { nome: 'E-mail', icon: 'icon-mail', texto: email, link: email && `mailto:${email}` },
      {
        nome: 'Telefone',
        icon: 'icon-phone',
        texto: comMascara(telefone, Masks.telefone),
        link: telefone && `tel:${digitos(telefone)}`,
      },
      {
        nome: 'WhatsApp',
        icon: 'icon-whatsapp',
        texto: comMascara(whatsapp, Masks.celular),
        link: whatsapp && this.whatsappUrl && this.linkConversa(whatsapp, mensagem_whatsapp),
      },
    ];
  });

  /** Encodes only characters that would break the URL, because `mensagem` may already contain codes such as "%0A". */
  private linkConversa(whatsapp: string, mensagem: string | null | undefined): string {
    // The number '(11) 98765-0001' ends up as `/5511987650001`, whether or not it was stored with
    // punctuation.
    const conversa = `${this.whatsappUrl}/55${digitos(whatsapp)}`;
    // 'Pão & leite #1 100%25' becomes 'Pão%20%26%20leite%20%231%20100%25'. The "%" isn't in the
    // pattern, since encoding it would turn "%25" into "%2525".
    return mensagem ? `${conversa}?text=${mensagem.replace(/[ &#]/g, encodeURIComponent)}` : conversa;
  }
}

/**
 * Removes everything but digits, including a leading "+".
 */
const digitos = (texto: string) => texto.replace(/\D/g, '');

/** Formats a number that has as many digits as the mask. Other numbers, such as toll-free numbers, stay as they are. */
const comMascara = (numero: string | null | undefined, mascara: string): string => {
  // A fresh array, because the replacement below uses it up digit by digit.
  const algarismos = [...digitos(numero ?? '')];
  // A missing number has no digits, so it fails the comparison and gives an empty text, not an
  // empty mask.
  if (mascara.match(/0/g)?.length !== algarismos.length) return numero ?? '';
  // Each 0 of the mask takes the next digit: with the mask '(00) 0000-0000', '1133334444' becomes
  // '(11) 3333-4444'.
  return mascara.replace(/0/g, () => algarismos.shift() ?? '');
};
