import { formatCentavos } from '../../data/money.ts';
import { finiteNumber } from '../../data/numbers.ts';

export interface MovimentoEstoque {
  id?: string;
  /** One of `MOVIMENTO_TIPOS`, or a kind that only the server knows. */
  tipo: string;
  /** Without a sign, which comes from the kind. */
  quantidade: number | string;
  /** Its opening words tell the origin. */
  motivo: string | null;
  criado_em: string;
  /** yyyy-mm-dd, of an entry. */
  data_compra?: string | null;
  /** Old movements have neither amount. */
  custo_unitario_centavos?: number | null;
  valor_unitario_centavos?: number | null;
}

export type TipoAjuste = 'entrada' | 'saida' | 'prejuizo';

export interface MovimentoEstoquePayload {
  productId: string;
  type: TipoAjuste;
  /** In the product's unit. */
  quantity: number;
  reason: string;
  /** In reais; like the day of the purchase, only of an entry. */
  custo_unitario?: number;
  data_compra?: string;
}

export const MOVIMENTO_TIPOS = {
  entrada: { label: 'Entrada', sign: '+', tone: 'success' },
  saida: { label: 'Saída', sign: '-', tone: 'danger' },
  prejuizo: { label: 'Prejuízo', sign: '-', tone: 'warning' },
  alocacao_contrato: { label: 'Locação', sign: '', tone: 'accent' },
  liberacao_contrato: { label: 'Devolução', sign: '', tone: 'accent' },
} as const;

export function movimentoTipoInfo(tipo: string) {
  if (Object.hasOwn(MOVIMENTO_TIPOS, tipo)) return MOVIMENTO_TIPOS[tipo as keyof typeof MOVIMENTO_TIPOS];
  return { label: 'Movimento', sign: '', tone: 'neutral' } as const;
}

export function isEntradaMovimento({ tipo }: MovimentoEstoque): boolean {
  return movimentoTipoInfo(tipo).sign === '+';
}

export function isSaidaMovimento({ tipo }: MovimentoEstoque): boolean {
  return movimentoTipoInfo(tipo).sign === '-';
}

/** The reason as it is shown and searched. */
export function formatMovimentoMotivo(motivo: string | null | undefined): string {
  return (motivo ?? '').replace(/^Venda ID:\s*/, 'Venda #').trim();
}

export type MovimentoOrigem = 'vendas' | 'compras' | 'cancelamentos' | 'ajustes' | 'contratos';

export function classifyMovimentoOrigem({ tipo, motivo, data_compra }: MovimentoEstoque): MovimentoOrigem {
  const kind = tipo.toLowerCase();
  const reason = formatMovimentoMotivo(motivo);
  if (kind === 'alocacao_contrato' || kind === 'liberacao_contrato') return 'contratos';
  if (/^(Cancelamento|Estorno|Troca de item|OS \S+ (cancelada|excluída|editada))/i.test(reason)) return 'cancelamentos';
  // An invoice that replaces the stock can lower it.
  if (/^Compra NF/i.test(reason) || (kind === 'entrada' && data_compra)) return 'compras';
  if (/Venda #|^OS \S+ aberta|^Delivery/i.test(reason)) return 'vendas';
  return 'ajustes';
}

export function formatCentavosOrNull(centavos: unknown): string | null {
  const amount = finiteNumber(centavos, Number.NaN);
  return Number.isNaN(amount) ? null : formatCentavos(amount);
}
