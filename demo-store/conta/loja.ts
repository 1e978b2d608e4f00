/*
 * Supplies the fixed settings of the demo store: its branch, its parameters, the base addresses of
 * its files and its theme. The branch and the theme are functions because some fields depend on
 * flags, and each call builds a new object. The parameters and file locations are single objects
 * shared by all importers. Both functions take exibeHomeOmni and should get the same value: it
 * sets exibe_home_omni in the branch and decides whether the bottom bar has the "home" or the
 * "shop" button.
 */
import type { Filial } from '@app/core/models/filial';
import type { Parametros } from '@app/core/models/parametros';

/**
 * Every file address below is built from this, so it has to match the host and port on which the
 * store listens, or the pictures won't load.
 */
const origem = 'http://localhost:4400';

/**
 * The maintenance flag and its message come from the same argument, so a branch that is open never
 * carries a maintenance text.
 */
export const filial = (exibeHomeOmni: boolean, emManutencao: boolean): Filial => ({
  id: 1,
  centro_distribuicao_padrao_id: 1,
  em_manutencao: emManutencao,
  mensagem_manutencao: emManutencao ? 'Estamos arrumando as prateleiras. Voltamos às 10h!' : '',
  exibe_home_omni: exibeHomeOmni,
  ga4: '',
  permitir_cofre_cartoes: true,
  exibe_preco_original: false,
  permitir_bandeira_automatica: true,
  exibe_sexo: true,
  bloquear_novos_cadastros_clientes: false,
  participa_tolvane: true,
  texto_rodape: '<p><b>Mercado Demo</b></p><p>Há 40 anos com a sua família, das compras do mês ao pão quentinho.</p>',
  site_url: 'https://mercado-demo.example',
  telefone_whatsapp: '11987650000',
  telefone_sav: '0800 770 1234',
  email_sav: 'sac@mercado-demo.example',
  tag_ofertas_cor_background: '#1f7a3d',
  tag_ofertas_cor_fonte: '#ffffff',
  tag_oferta_exclusiva_cor_background: '#b3261e',
  tag_oferta_exclusiva_cor_fonte: '#ffffff',
});

/**
 * A shared object, not a function: a write to it would reach every importer. The annotation makes
 * the type check fail if a key that the app's model requires is missing.
 */
export const parametros: Parametros = {
  exige_autenticacao: false,
  multiplos_cds: false,
  selecao_cd_obrigatorio: false,
  permitir_carrinho_anonimo: true,
  limite_tentativas_pre_pago: 2,
  pin_ativo: true,
};

/**
 * Three of the locations lie below "/files/", where arquivo draws the pictures. It has no case for
 * the folders "produtos", "espera" and "categorias", so there the file name alone decides the
 * picture. The S3 entry is the bare origin, without a folder.
 */
export const localizacaoArquivos = [
  { model: 'Produto', localizacao: `${origem}/files/produtos` },
  { model: 'S3', localizacao: origem },
  { model: 'Placeholder', localizacao: `${origem}/files/espera` },
  { model: 'Categoria', localizacao: `${origem}/files/categorias` },
];

/**
 * Returns the app's theme: its colours, and the buttons of its bottom bar. The website has a search button in this bar,
 * while the phone apps have a button for shopping lists.
 */
export const tema = (exibeHomeOmni: boolean, isSite: boolean) => ({
  color: {
    primary: { main: '#0b6b3a', darken: '', contrast: '' },
    secondary: { main: '#0b6b3a', darken: '', contrast: '' },
    complementary: { main: '#eef7f0', darken: '', contrast: '#3d4a41' },
    complementarySecond: { main: '#d3e8d9', darken: '', contrast: '#3d4a41' },
    firstDefault: { main: '#26302a', contrast: '' },
    secondaryDefault: { main: '#566059', contrast: '', darken: '' },
    thirdDefault: { main: '#8b948e', contrast: '', darken: '' },
    fourthDefault: { main: '#e6eae7', contrast: '' },
    success: { main: '#2e9e5b', darken: '', contrast: '' },
    error: { main: '#c9302c', darken: '', contrast: '' },
    warning: { main: '#f08c00', darken: '', contrast: '' },
    disabled: { main: '#a3aba6', contrast: '' },
    appBackground: { main: '#ffffff' },
    black: { main: '#000000', contrast: '' },
    white: { main: '#ffffff', contrast: '' },
  },
  component: {
    badge: { color: { background: '#e4572e', contrast: '#ffffff' } },
    cupom: { color: { checked: '#5aa877' } },
    button: { color: { main: '', darken: '', contrast: '' } },
    divider: { color: { background: '#e6eae7' } },
    header: { type: 'type_1', color: { main: '', contrast: '' } },
    input: { color: { background: '', border: '' } },
    message: {
      color: {
        success: '#e3f4e9',
        error: '#fbe4e3',
        info: '#e3ecf7',
        icon: { success: '#2e9e5b', error: '#c9302c', info: '#2766b1' },
      },
    },
    navigationBar: {
      color: {
        background: '',
        icon: { main: '', darken: '', active: '' },
        label: { main: '', darken: '', active: '' },
        notch: { main: '', darken: '', contrast: '' },
      },
    },
    bottomNavigation: {
      type: 'type_1',
      buttons: {
        [exibeHomeOmni ? 'home' : 'shop']: true,
        departments: true,
        shopping_cart: true,
        [isSite ? 'search' : 'lists']: true,
        menu: true,
      },
    },
    stepper: { color: { background: '', progress: '', icon: '' } },
    radio: { color: { background: '' } },
  },
});
