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
  /** The sale of another stay that the deposit paid, once this was cancelled. */
  sinal_venda_id?: string;
  observacoes: string | null;
  status: 'confirmada' | 'concluida' | 'cancelada';
  cancelada_em: string | null;
}

export const reservas = recordKind<Reserva>('reservas_hospedagem', {
  indexes: ['quarto_id', 'status', 'data_entrada', 'data_saida'],
});
