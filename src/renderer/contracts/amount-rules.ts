import { roundCentavos } from '../data/money.ts';
import { needsCustomer } from '../data/payment-codes.ts';
import { type Contrato, type ContratoItem, rentalPaymentCode, type TipoValor } from './contrato-record.ts';

/** A discount or a deposit, with what was typed in each of its two fields. */
export interface PartialAmount {
  tipo: TipoValor;
  percentual: number;
  centavos: number;
}

export interface ContractTerms {
  /** The price of the rental, without the extra charges. */
  baseCentavos: number;
  itens: readonly ExtraCharge[];
  desconto: PartialAmount;
  /** Null when none is taken. */
  caucao: PartialAmount | null;
}

type ExtraCharge = Pick<ContratoItem, 'produto_id' | 'quantidade' | 'valor_unitario_centavos'>;

export interface ContractAmounts {
  adicionaisCentavos: number;
  subtotalCentavos: number;
  /** Above the subtotal when too much was typed in reais. */
  descontoCentavos: number;
  totalCentavos: number;
  /** Above the total when too much was typed. */
  caucaoCentavos: number;
}

export function contractAmounts({ baseCentavos, itens, desconto, caucao }: ContractTerms): ContractAmounts {
  const adicionaisCentavos = itens
    .filter(({ produto_id }) => !produto_id)
    .reduce((sum, item) => sum + Math.max(item.valor_unitario_centavos, 0) * Math.max(item.quantidade, 1), 0);
  const subtotalCentavos = Math.max(baseCentavos + adicionaisCentavos, 0);
  const discounted = partialCentavos(subtotalCentavos, desconto);
  const descontoCentavos = desconto.tipo === 'percentual' ? Math.min(discounted, subtotalCentavos) : discounted;
  const totalCentavos = contractTotalCentavos(subtotalCentavos, descontoCentavos);
  const caucaoCentavos = caucao ? partialCentavos(totalCentavos, caucao) : 0;
  return { adicionaisCentavos, subtotalCentavos, descontoCentavos, totalCentavos, caucaoCentavos };
}

export function contractTotalCentavos(subtotalCentavos: number, descontoCentavos: number): number {
  return Math.max(subtotalCentavos - descontoCentavos, 0);
}

/** What a discount takes of the subtotal, or a deposit of the total. */
export function partialCentavos(wholeCentavos: number, { tipo, percentual, centavos }: PartialAmount): number {
  return tipo === 'percentual' ? roundCentavos((wholeCentavos * percentual) / 100) : centavos;
}

/** The deposit's share of the total, as it is read: 10, 12,50 or 33,33. */
export function depositShare({ valor_caucao_centavos, valor_total_centavos }: Amounts): string {
  if (valor_total_centavos <= 0) return '0';
  const percent = (valor_caucao_centavos / valor_total_centavos) * 100;
  return percent.toFixed(2).replace('.', ',').replace(/,00$/, '');
}

type Amounts = Pick<Contrato, 'valor_caucao_centavos' | 'valor_total_centavos'>;
type Paid = Pick<Contrato, 'valor_caucao_centavos' | 'configuracoes_json'>;
type Charged = Paid & Pick<Contrato, 'caucao_venda_id'> & Sold;
type Sold = Partial<Pick<Contrato, 'venda_id' | 'numero_venda' | 'status' | 'valor_a_faturar_centavos'>>;

/** What delivery bills: the total without the deposit, which was charged before. */
export function contractRestCentavos({ valor_total_centavos, valor_caucao_centavos }: Amounts): number {
  return Math.max(0, valor_total_centavos - valor_caucao_centavos);
}

/** Whether saving a contract leaves its deposit alone. One that was undone after the delivery is charged by "Faturar". */
export function keepsDeposit(contrato: Paid, before: Charged | null): boolean {
  if (before && !before.caucao_venda_id && isContractDelivered(before)) return true;
  const centavos = contrato.valor_caucao_centavos;
  if (centavos !== (before?.valor_caucao_centavos ?? 0)) return false;
  return centavos === 0 || (before !== null && methodOf(before) === methodOf(contrato));
}

/** Whether saving a contract takes a deposit at the shop: a new one, or another than before. */
export function movesDeposit(contrato: Paid, before: Charged | null): boolean {
  return contrato.valor_caucao_centavos > 0 && !needsCustomer(methodOf(contrato)) && !keepsDeposit(contrato, before);
}

export interface DepositChange {
  from: number;
  to: number;
  /** Their names, when the new deposit is received in another way. The register then gives the old one back whole. */
  methods: { from: string; to: string } | null;
}

/** What a save changes of a deposit that was charged before; null when nothing. */
export function depositChange(contrato: Paid, before: Charged | null): DepositChange | null {
  if (!before?.caucao_venda_id || keepsDeposit(contrato, before)) return null;
  const [from, to] = [before.valor_caucao_centavos, contrato.valor_caucao_centavos];
  const nameOf = ({ configuracoes_json }: Paid) => configuracoes_json.forma_pagamento_caucao ?? '';
  const isOtherMethod = to > 0 && methodOf(before) !== methodOf(contrato);
  return { from, to, methods: isOtherMethod ? { from: nameOf(before), to: nameOf(contrato) } : null };
}

function methodOf({ configuracoes_json }: Paid) {
  return configuracoes_json.forma_pagamento_caucao_codigo;
}

/** Whether delivery takes money at the shop, and doesn't only note a debt. */
export function takesRest({ configuracoes_json, ...contrato }: Paid & Amounts): boolean {
  return contractRestCentavos(contrato) > 0 && !needsCustomer(rentalPaymentCode(configuracoes_json));
}

/** Whether billing a delivered rental again takes money at the shop. */
export function takesUnbilled(contrato: Paid & Amounts & Pick<Contrato, 'venda_id' | 'caucao_venda_id'>): boolean {
  return (!contrato.venda_id && takesRest(contrato)) || (!contrato.caucao_venda_id && movesDeposit(contrato, null));
}

/** What the contract itself still owes. Once delivered, its sales owe it, unless they were undone. */
export function contractPendingCentavos(contrato: (Amounts & Sold) | null | undefined): number {
  if (!contrato || plainStatus(contrato) === 'cancelado') return 0;
  return isContractDelivered(contrato) ? (contrato.valor_a_faturar_centavos ?? 0) : contractRestCentavos(contrato);
}

export function isContractDelivered(contrato: Sold | null | undefined): boolean {
  if (!contrato) return false;
  const { venda_id, numero_venda } = contrato;
  return Boolean(venda_id || numero_venda) || ['entregue', 'finalizado'].includes(plainStatus(contrato));
}

function plainStatus({ status }: Sold): string {
  return (status ?? '').trim().toLowerCase();
}
