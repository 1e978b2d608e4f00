/** The platform's record of this app: which store it serves, how it looks, and the builds that may still run. */
export interface Aplicativo {
  /** The platform's own branch ids, not the store's. */
  filiais: { id: number }[];
  tema?: Tema | null;
  /** Lowest build number that may still run. */
  versao_min_android?: number | null;
  versao_min_ios?: number | null;
  /** Set while an app store examines the app: the sign-up then asks for less. */
  revisao?: boolean;
  /** Added when its own request is answered; kept as received. */
  store_config?: StoreConfig;
}

export type StoreConfig = Record<string, unknown>;

/** A colour as # and six hexadecimal digits; the empty text counts as not set. */
type Cor = string;
type Cores<Nome extends string> = Partial<Record<Nome, Cor>>;

type CorPrincipal = Cores<'main' | 'darken' | 'contrast'>;

/** A store's look. The app's built-in look fills the gaps. */
export interface Tema {
  color?: Partial<
    Record<
      | 'primary'
      | 'secondary'
      | 'complementary'
      | 'complementarySecond'
      | 'firstDefault'
      | 'secondaryDefault'
      | 'thirdDefault'
      | 'fourthDefault'
      | 'success'
      | 'error'
      | 'warning'
      | 'disabled'
      | 'appBackground'
      | 'black'
      | 'white',
      CorPrincipal
    >
  >;
  component?: {
    badge?: { color?: Cores<'background' | 'contrast'> };
    cupom?: { color?: Cores<'checked'> };
    button?: { color?: CorPrincipal };
    cashback?: { color?: Cores<'background' | 'contrast'> };
    divider?: { color?: Cores<'background'> };
    dropdown?: { color?: Cores<'default' | 'defaultContrast' | 'selectedContrast' | 'disabled' | 'selected'> };
    header?: {
      /** "type_1" or "type_2". */
      type?: string;
      color?: Cores<'main' | 'contrast'>;
    };
    input?: { color?: Cores<'background' | 'border'> };
    message?: { color?: Cores<'success' | 'error' | 'info'> & { icon?: Cores<'success' | 'error' | 'info'> } };
    navigationBar?: {
      color?: Cores<'background'> & {
        icon?: Cores<'main' | 'darken' | 'active'>;
        label?: Cores<'main' | 'darken' | 'active'>;
        notch?: CorPrincipal;
      };
    };
    bottomNavigation?: {
      type?: string;
      /** The buttons by the keys of the menu entries, in the order in which they are shown. */
      buttons?: Record<string, boolean>;
    };
    stepper?: { color?: Cores<'background' | 'progress' | 'icon'> };
    radio?: { color?: Cores<'background'> };
  };
}
