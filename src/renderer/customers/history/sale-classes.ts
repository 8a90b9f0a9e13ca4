/*
 * Holds the wording and tone of each class of sale, in the order in which the filter chips appear;
 * the `Record` type makes a forgotten class a compile error.
 */
import type { Tone } from '../../shell/ui/tone.ts';
import type { SaleClass } from './sales-history.ts';

export const SALE_CLASSES: Record<SaleClass, { chip: string; badge: string; none: string; tone: Tone }> = {
  pending: { chip: 'Pendentes', badge: 'PENDENTE', none: 'Nenhuma venda pendente neste período.', tone: 'warning' },
  received: { chip: 'Recebidas', badge: 'RECEBIDO', none: 'Nenhuma venda recebida neste período.', tone: 'success' },
  cancelled: { chip: 'Canceladas', badge: 'CANCELADO', none: 'Nenhuma venda cancelada neste período.', tone: 'danger' },
};
