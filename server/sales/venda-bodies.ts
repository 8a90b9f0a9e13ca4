import type { VendaPayload } from '../../src/renderer/sale/venda-payload-record.ts';
import type { OfflineMarks } from '../frame/resource.ts';

export type VendaBody = VendaPayload & OfflineMarks;

export interface AbatimentoBody {
  valor_centavos: number;
  metodo?: string;
  /** With "pagamento_misto": reais as text, by the methods' codes. */
  payment_amounts?: Record<string, string>;
  /** When what stays open is due. */
  prazo_pagamento?: string;
  /** The instalment. */
  pagamento_id?: string;
}

export interface TrocaBody {
  produto_id_novo: string;
  quantidade: number;
  valor_unitario_centavos: number;
  /** Absent: as many times the price of a unit. */
  total_centavos?: number;
  metodo_diferenca?: string;
  /** yyyy-mm-dd. */
  prazo_pagamento_diferenca?: string;
  forma_devolucao_diferenca?: 'credito' | 'troco';
}
