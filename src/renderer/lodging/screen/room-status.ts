import type { EstadiaAtiva } from '../hospedagem-record.ts';
import { dayOccupancy, type occupancyByRoom } from '../occupancy.ts';
import { stayDueState } from '../stay-due-state.ts';

export type RoomFilter = 'all' | 'livre' | 'reservado' | 'em_estadia' | 'vencendo';

export function roomStatus(
  spans: ReturnType<typeof occupancyByRoom>,
  quartoId: string,
  day: string,
): 'livre' | 'reservado' | 'em_estadia' {
  const occupant = dayOccupancy(spans.get(quartoId), day);
  if (!occupant) return 'livre';
  return occupant.kind === 'estadia' ? 'em_estadia' : 'reservado';
}

export function roomDueState(estadias: readonly EstadiaAtiva[], quartoId: string): 'vencendo' | null {
  const monthly = estadias.find(({ quarto_id, tipo }) => quarto_id === quartoId && tipo === 'mensal');
  return monthly ? stayDueState(monthly.checkin_previsto) : null;
}
