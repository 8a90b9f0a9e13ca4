import { formatDateTimeBR, parseDateBr } from '../../../data/dates.ts';
import { onlyDigits } from '../../../data/digits.ts';
import { maskCnpjInput, maskCpf } from '../../../data/input-masks.ts';
import { finiteNumber } from '../../../data/numbers.ts';
import type { DeliveryOrder, DeliveryOrderItem } from '../../pedido-delivery-record.ts';

const JUST_PLACED_MS = 20 * 60 * 1000;

/** Older orders may have their address in one field, with commas around parts that were empty. */
export function deliveryOrderAddressLine({
  endereco_formatado,
  cliente_endereco,
}: Pick<DeliveryOrder, 'endereco_formatado' | 'cliente_endereco'>): string {
  const whole = endereco_formatado?.trim();
  if (whole) return whole;
  return (cliente_endereco ?? '').replace(/,\s*,/g, ',').replace(/,\s*$/, '').replace(/^\s*,/, '').trim();
}

/** A CPF or CNPJ with its name; null for none. */
export function customerDocument({ cliente_cpf }: Pick<DeliveryOrder, 'cliente_cpf'>) {
  const text = formatCustomerDocument(cliente_cpf);
  return text ? { label: onlyDigits(text).length > 11 ? 'CNPJ' : 'CPF', text } : null;
}

export function formatCustomerDocument(text: string | null | undefined): string {
  const digits = onlyDigits(text);
  if (digits.length === 11) return maskCpf(digits);
  if (digits.length === 14) return maskCnpjInput(digits);
  return digits && String(text);
}

export function isJustPlaced(criado_em: string, now: number): boolean {
  const age = now - parseDateBr(criado_em).getTime();
  return age >= 0 && age <= JUST_PLACED_MS;
}

export function orderPlacedTimeText(criado_em: string, isNew: boolean): string {
  if (isNew) return 'Agora';
  return Number.isNaN(parseDateBr(criado_em).getTime())
    ? 'Data inválida'
    : formatDateTimeBR(criado_em, { timeZone: undefined });
}

/** 5 de março de 2026 às 19:42 */
export function orderPlacedLongText(criado_em: string): string {
  return formatDateTimeBR(criado_em, { day: 'numeric', month: 'long', timeZone: undefined });
}

/** What the customer pays besides; older orders only tell it by their total. */
export function deliveryExtraFeeCentavos(
  pedido: Pick<
    DeliveryOrder,
    | 'valor_subtotal_centavos'
    | 'valor_desconto_centavos'
    | 'valor_taxa_entrega_centavos'
    | 'valor_taxa_adicional_centavos'
    | 'valor_total_centavos'
  >,
): number {
  const { valor_taxa_adicional_centavos: told = 0 } = pedido;
  if (told > 0) return told;
  const explained =
    pedido.valor_subtotal_centavos - pedido.valor_desconto_centavos + pedido.valor_taxa_entrega_centavos;
  return Math.max(0, pedido.valor_total_centavos - explained);
}

export function itemBasePriceCentavos({
  valor_centavos,
  componentes,
}: Pick<DeliveryOrderItem, 'valor_centavos' | 'componentes'>): number {
  const options = (componentes ?? []).reduce(
    (sum, { quantidade = 1, preco_unitario_centavos = 0 }) => sum + quantidade * preco_unitario_centavos,
    0,
  );
  return Math.max(0, valor_centavos - options);
}

export function countItems(itens: readonly Pick<DeliveryOrderItem, 'quantidade'>[] = []): number {
  return Math.round(itens.reduce((sum, { quantidade }) => sum + finiteNumber(quantidade), 0));
}
