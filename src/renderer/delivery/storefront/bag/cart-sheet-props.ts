import type { AppliedCoupon } from '../api/public-delivery.ts';
import type { StorefrontPaymentMethod } from '../api/public-store-record.ts';
import type { OrderTotals } from '../page/order-totals.ts';
import type { DadosCliente, DeliveryBagLine, TipoEntrega } from '../page/storefront-state.ts';
import type { StoreAddress } from './store-address-line.ts';

/** What the sheet of the bag and its two steps are drawn from. */
export interface DeliveryCartSheetProps extends OrderTotals {
  open: boolean;
  etapa: 'carrinho' | 'finalizacao';
  tipoEntrega: TipoEntrega;
  enviandoPedido: boolean;
  /** "Continuar" was pressed before it is known who is signed in. */
  conferindoConta: boolean;
  empresaNome: string;
  carrinho: readonly DeliveryBagLine[];
  /** What the store charges for a delivery, also while a pickup is chosen. */
  taxaEntregaLoja: number;
  cupomAplicado: AppliedCoupon | null;
  /** None while street or number are missing. */
  endereco: AddressLines | null;
  enderecoLoja: StoreAddress;
  tempoEntregaMinutos: number;
  tempoPreparoMinutos: number;
  agendamentoDisponivel: boolean;
  /** The chosen time in words, empty for none. */
  agendamento: string;
  proximoAgendamento: string;
  dadosCliente: DadosCliente;
  formasPagamento: readonly StorefrontPaymentMethod[];
  trocoDefinido: boolean;
  valorTroco: string;
  cpfObrigatorio: boolean;
  onFechar: () => void;
  onVoltarEtapa: () => void;
  onContinuar: () => void;
  onLimparSacola: () => void;
  onRemoverItem: (index: number) => void;
  onMudarQuantidade: (index: number, delta: 1 | -1) => void;
  onMudarTipoEntrega: (tipo: TipoEntrega) => void;
  onAbrirEndereco: () => void;
  onAbrirPagamento: () => void;
  onAbrirCupom: () => void;
  onAbrirCpf: () => void;
  onAbrirObservacao: () => void;
  onAbrirAgendamento: () => void;
  onLimparAgendamento: () => void;
  onRevisarPedido: () => void;
}

export interface AddressLines {
  titulo: string;
  detalhe: string;
  referencia: string;
}
