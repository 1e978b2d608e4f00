/** What the platform knows about this app: its store, its colours, and the oldest versions that may still be used. */
export interface Aplicativo {
  /** The supermarkets (`Filial`) of this app. The ids are the platform's: a `Filial` has another `id`. */
  filiais: { id: number }[];
  tema?: Tema | null;
  /** The oldest builds that may still be used, on Android and on iPhones. Null allows every build. */
  versao_min_android?: number | null;
  versao_min_ios?: number | null;
  /** True while an app store reviews the app: the sign-up form then requires fewer fields. */
  revisao?: boolean;
  /** Absent at first: a second request loads it. */
  store_config?: StoreConfig;
}

export type StoreConfig = Record<string, unknown>;

/** Such as "#0E3E86". An empty text means that the colour isn't set. */
type Cor = string;
type Cores<Nome extends string> = Partial<Record<Nome, Cor>>;

type CorPrincipal = Cores<'main' | 'darken' | 'contrast'>;

/** A store's colours and layout. `DEFAULT_THEME` replaces what is missing. */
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
      /** "type_1": a logo and a search button. "type_2": a logo and a search field. */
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
      /** Which buttons are shown, and in which order. The names are the `key` of each entry in `MenuItens`. */
      buttons?: Record<string, boolean>;
    };
    stepper?: { color?: Cores<'background' | 'progress' | 'icon'> };
    radio?: { color?: Cores<'background'> };
  };
}
