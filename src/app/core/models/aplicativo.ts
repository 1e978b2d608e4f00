export interface Aplicativo {
  /**
   * The supermarkets of this app. This `id` is the platform's number for a supermarket, not the `id` of its `Filial`.
   */
  filiais: { id: number }[];
  tema?: Tema | null;
  /**
   * The number of the oldest build that may still be used, on Android and on iPhones. Null if every build may be used.
   */
  versao_min_android?: number | null;
  versao_min_ios?: number | null;
  /** True while an app store reviews this app: the sign-up form then requires fewer fields. */
  revisao?: boolean;
  /** Absent until a second request has loaded this field. */
  store_config?: StoreConfig;
}

export type StoreConfig = Record<string, unknown>;

/** A colour, such as "#0E3E86", or an empty text if none is set. */
type Cor = string;
type Cores<Nome extends string> = Partial<Record<Nome, Cor>>;

type CorPrincipal = Cores<'main' | 'darken' | 'contrast'>;

/** The colours and layout of a store's app. `DEFAULT_THEME` supplies what the store hasn't set. */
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
      /** The layout of the header. "type_1" has a logo and a search button, "type_2" a logo and a search field. */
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
      /**
       * Whether each tab is shown, by the tab's `key` in `MenuItens`. The order of the keys is the order of the tabs.
       */
      buttons?: Record<string, boolean>;
    };
    stepper?: { color?: Cores<'background' | 'progress' | 'icon'> };
    radio?: { color?: Cores<'background'> };
  };
}
