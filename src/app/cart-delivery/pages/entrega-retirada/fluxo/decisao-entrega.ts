import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Endereco } from '@app/core/models/endereco';
import { FormaEntrega } from '@app/core/models/tabelas/forma-entrega';

/** What is in force, and what the customer has chosen on screen but not confirmed yet. */
export interface EscolhaDeEntrega {
  formaEntrega: FormaEntrega;
  novaFormaEntrega: FormaEntrega | null;
  /** Null also where the store turned out not to deliver there. */
  enderecoEntrega: Endereco | null;
  novoEndereco: Endereco | null;
  /** The store delivers to the new address. */
  novoEnderecoAtendido: boolean;
  cdId: number;
  isLojaAutonoma: boolean;
  novoCd: CentroDistribuicao | null;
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

export const decidirEntrega = (
  escolha: EscolhaDeEntrega,
  /** Of the address at hand. */
  cdsEntrega: readonly CentroDistribuicao[],
  confirmado: boolean,
): DecisaoEntrega => {
  const { formaEntrega, novaFormaEntrega, isLojaAutonoma, novoCd } = escolha;
  // Whoever has nothing to confirm must find the way back.
  const temEscolha = novoCd ?? escolha.novoEndereco ?? escolha.enderecoEntrega;
  if (!confirmado && !temEscolha && !escolha.isObrigatoria) return 'sair';
  switch (novaFormaEntrega ?? formaEntrega) {
    case FormaEntrega.TIPO_ENTREGA:
      return receberEmCasa(escolha, cdsEntrega, confirmado);
    case FormaEntrega.TIPO_RETIRADA:
      if (novoCd) return 'trocar-cd';
      return formaEntrega === FormaEntrega.TIPO_RETIRADA ? 'sair' : 'escolher-loja-retirada';
    case FormaEntrega.TIPO_AUTONOMA:
      return confirmado && !isLojaAutonoma ? 'ler-qr-code' : 'sair';
  }
};

const receberEmCasa = (
  escolha: EscolhaDeEntrega,
  cdsEntrega: readonly CentroDistribuicao[],
  confirmado: boolean,
): DecisaoEntrega => {
  const { enderecoEntrega, novoEndereco, novoCd, cdId } = escolha;
  const trocaForma = escolha.formaEntrega !== FormaEntrega.TIPO_ENTREGA;
  const temEndereco = novoEndereco ? escolha.novoEnderecoAtendido : !trocaForma && enderecoEntrega !== null;
  if (!temEndereco) return 'escolher-endereco';
  const soOutrasEntregam = cdsEntrega.every(({ id }) => id !== cdId);
  if (cdsEntrega.length > 1 && !novoCd && (novoEndereco || (confirmado && soOutrasEntregam))) return 'escolher-loja';
  const trocaEndereco = novoEndereco !== null && novoEndereco.id !== enderecoEntrega?.id;
  const trocaCd = novoCd !== null && novoCd.id !== cdId;
  if (trocaEndereco && escolha.isLogged && !trocaCd && !trocaForma) return 'trocar-endereco';
  return novoCd ? 'trocar-cd' : 'sair';
};
