import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** Its times are wall-clock texts without a zone. */
export interface Reserva extends StoredRecord {
  quarto_id: string;
  cliente_id: string;
  data_entrada: string;
  data_saida: string;
  valor_centavos: number;
  /** Became store credit of the customer. */
  sinal_centavos: number;
  /** What other stays' sales took of the deposit, once this had come to nothing. */
  sinal_gasto?: readonly SpentDeposit[];
  /** In place of it in older records: the sale that took the whole deposit. */
  sinal_venda_id?: string;
  observacoes: string | null;
  status: 'confirmada' | 'concluida' | 'cancelada';
  cancelada_em: string | null;
}

export interface SpentDeposit {
  venda_id: string;
  valor_centavos: number;
}

export const reservas = recordKind<Reserva>('reservas_hospedagem', {
  indexes: ['quarto_id', 'status', 'data_entrada', 'data_saida'],
});
