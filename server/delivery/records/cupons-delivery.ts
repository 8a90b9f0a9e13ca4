import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface CupomDelivery extends StoredRecord {
  nome: string;
  /** In capitals. */
  codigo: string;
  tipo_desconto: 'valor_fixo' | 'percentual';
  valor_desconto_centavos: number;
  percentual_desconto: number;
  valor_minimo_pedido_centavos: number;
  limite_uso: number | null;
  /** On the clocks of São Paulo, yyyy-mm-ddThh:mm. */
  validade_inicio: string | null;
  validade_fim: string | null;
  ativo: boolean;
}

export const cuponsDelivery = recordKind<CupomDelivery>('cupons_delivery');
