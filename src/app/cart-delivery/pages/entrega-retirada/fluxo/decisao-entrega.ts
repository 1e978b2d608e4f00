import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Endereco } from '@app/core/models/endereco';
import { FormaEntrega } from '@app/core/models/tabelas/forma-entrega';

export interface EscolhaDeEntrega {
  /** The current choice, which the whole app uses. */
  emVigor: {
    forma: FormaEntrega;
    /** Null if no address is selected, or if nothing is delivered to the selected address. */
    endereco: Endereco | null;
    cdId: number;
  };
  /**
   * The choice that is marked on the page, but not confirmed yet. `forma` is the current one if the customer hasn't
   * changed it.
   */
  nova: {
    forma: FormaEntrega;
    endereco: Endereco | null;
    cd: CentroDistribuicao | null;
  };
  isNovoAtendido: boolean;
  cdsEntrega: readonly CentroDistribuicao[];
  isLogged: boolean;
  /** True if a visitor has to choose a store before shopping. */
  isObrigatoria: boolean;
}

/** What the app does after a press on "Confirmar" or a back button. `sair`: there is nothing to ask or to change. */
export type DecisaoEntrega =
  | 'escolher-endereco'
  | 'escolher-loja'
  | 'escolher-loja-retirada'
  | 'ler-qr-code'
  | 'trocar-endereco'
  | 'trocar-cd'
  | 'sair';

export const decidirEntrega = (escolha: EscolhaDeEntrega, confirmado: boolean): DecisaoEntrega => {
  const { emVigor, nova, isObrigatoria } = escolha;
  const temEscolha = nova.cd ?? nova.endereco ?? emVigor.endereco;
  if (!confirmado && !temEscolha && !isObrigatoria) return 'sair';
  switch (nova.forma) {
    case FormaEntrega.TIPO_ENTREGA:
      return receberEmCasa(escolha, confirmado);
    case FormaEntrega.TIPO_RETIRADA:
      if (nova.cd) return 'trocar-cd';
      return emVigor.forma === FormaEntrega.TIPO_RETIRADA ? 'sair' : 'escolher-loja-retirada';
    case FormaEntrega.TIPO_AUTONOMA:
      return confirmado && emVigor.forma !== FormaEntrega.TIPO_AUTONOMA ? 'ler-qr-code' : 'sair';
  }
};

const receberEmCasa = (escolha: EscolhaDeEntrega, confirmado: boolean): DecisaoEntrega => {
  const { emVigor, nova, cdsEntrega } = escolha;
  const trocaForma = emVigor.forma !== FormaEntrega.TIPO_ENTREGA;
  const temEndereco = nova.endereco ? escolha.isNovoAtendido : !trocaForma && emVigor.endereco !== null;
  if (!temEndereco) return 'escolher-endereco';
  const soOutrasEntregam = cdsEntrega.every(({ id }) => id !== emVigor.cdId);
  if (cdsEntrega.length > 1 && !nova.cd && (nova.endereco || (confirmado && soOutrasEntregam))) return 'escolher-loja';
  const trocaEndereco = nova.endereco !== null && nova.endereco.id !== emVigor.endereco?.id;
  const trocaCd = nova.cd !== null && nova.cd.id !== emVigor.cdId;
  if (trocaEndereco && escolha.isLogged && !trocaCd && !trocaForma) return 'trocar-endereco';
  return nova.cd ? 'trocar-cd' : 'sair';
};
