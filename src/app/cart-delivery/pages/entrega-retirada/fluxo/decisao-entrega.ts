import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Endereco } from '@app/core/models/endereco';
import { FormaEntrega } from '@app/core/models/tabelas/forma-entrega';

export interface EscolhaDeEntrega {
  emVigor: {
    forma: FormaEntrega;
    /** Null also where the store turned out not to deliver there. */
    endereco: Endereco | null;
    cdId: number;
  };
  /** What the customer has chosen on screen but not confirmed yet: the form at hand, and what goes with it. */
  nova: {
    forma: FormaEntrega;
    endereco: Endereco | null;
    cd: CentroDistribuicao | null;
  };
  /** The store delivers to the new address. */
  isNovoAtendido: boolean;
  /** Of the address at hand. */
  cdsEntrega: readonly CentroDistribuicao[];
  isLogged: boolean;
  /** The store lets nobody shop who hasn't chosen. */
  isObrigatoria: boolean;
}

/** Where "Confirmar" and the way back lead. */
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
  // Whoever has nothing to confirm must find the way back.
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
