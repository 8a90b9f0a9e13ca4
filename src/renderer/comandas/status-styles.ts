import type { Tone } from '../shell/ui/tone.ts';
import type { Mesa, MesaStatus } from './comanda-record.ts';

/** The tone of the badge of a line's or a comanda's status. */
export function comandaStatusTone(status: string): Tone {
  return COMANDA_ITEM_STATUS_STYLES[status] ?? 'warning';
}

const COMANDA_ITEM_STATUS_STYLES: Record<string, Tone> = {
  pendente: 'warning',
  preparando: 'violet',
  pronto: 'accent',
  entregue: 'success',
  cancelado: 'danger',
  aberta: 'success',
  fechada: 'neutral',
  cancelada: 'danger',
};

export const MESA_STATUS_STYLES: Record<MesaStatus, { label: string; tone: Tone }> = {
  livre: { label: 'Livre', tone: 'success' },
  ocupada: { label: 'Ocupada', tone: 'warning' },
  reservada: { label: 'Reservada', tone: 'accent' },
  manutencao: { label: 'Manutenção', tone: 'danger' },
};

/** A table with open comandas is never shown as free. */
export function shownMesaStatus({ status, comandas_abertas }: Pick<Mesa, 'status' | 'comandas_abertas'>): MesaStatus {
  const known = status in MESA_STATUS_STYLES ? status : 'livre';
  return known === 'livre' && comandas_abertas > 0 ? 'ocupada' : known;
}

export function mesaTileColorClass(status: MesaStatus): string {
  return mesaTileColors[status];
}

const mesaTileColors: Record<MesaStatus, string> = {
  livre: 'bg-success-strong',
  ocupada: 'bg-occupied',
  reservada: 'bg-accent',
  manutencao: 'bg-danger',
};
