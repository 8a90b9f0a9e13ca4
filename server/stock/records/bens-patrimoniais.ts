import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** What is entered of a fixed asset. */
export interface DadosBem {
  nome: string;
  categoria: 'veiculo' | 'imovel' | 'equipamento' | 'tecnologia' | 'outro';
  valor_aquisicao_centavos: number;
  valor_atual_centavos: number;
  data_aquisicao: string | null;
  status: 'ativo' | 'vendido';
  observacoes: string | null;
}

export const bensPatrimoniais = recordKind<DadosBem & StoredRecord>('bens_patrimoniais');

export const blankBem: DadosBem = {
  nome: '',
  categoria: 'outro',
  valor_aquisicao_centavos: 0,
  valor_atual_centavos: 0,
  data_aquisicao: null,
  status: 'ativo',
  observacoes: null,
};
