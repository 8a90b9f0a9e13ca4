import type { ComandaItem } from '../../comandas/comanda-record.ts';
import type { NfceReceiptData } from './nfce-receipt-data.ts';

/** A comanda as its receipts print it. */
export interface ComandaReceiptData {
  numero: number | string | null;
  mesa_numero?: number | string | null;
  /** What the business calls its tables: MESA when left out. */
  mesaLabel?: string;
  /** What it calls the person who serves: GARCOM when left out. */
  responsavelLabel?: string;
  cliente_nome?: string | null;
  cliente_cpf?: string | null;
  responsavel_nome?: string | null;
  data_abertura?: string | null;
  data_fechamento?: string | null;
  checkin_previsto?: string | null;
  checkout_previsto?: string | null;
  status?: string | null;
  total_centavos: number;
  couvert_quantidade_pessoas?: number | null;
  couvert_total_centavos?: number | null;
  taxa_servico_percentual?: number | null;
  taxa_servico_total_centavos?: number | null;
  desconto_centavos?: number | null;
  itens: readonly ComandaItemToPrint[];
  pagamentosParciais?: readonly PagamentoParcial[] | null;
  /** What the partial payments leave to pay. */
  saldoRestanteCentavos?: number | null;
  nfceData?: NfceReceiptData | null;
}

export type ComandaItemToPrint = Pick<ComandaItem, 'descricao' | 'quantidade' | 'total_centavos'> &
  Partial<
    Pick<
      ComandaItem,
      'valor_unitario_centavos' | 'status' | 'observacoes' | 'brinde' | 'lancado_por_nome' | 'criado_em'
    >
  > & {
    componentes?: readonly { nome: string }[] | null;
    /** Of the quantity: "un" when left out. */
    unidade?: string;
  };

interface PagamentoParcial {
  /** Who paid, where the guests split the bill. */
  participante?: string | null;
  metodo_label: string;
  valor_centavos: number;
}
