import { todaySaoPaulo } from '../../src/renderer/data/days.ts';
import type { Records } from '../frame/records.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { type Venda, vendas } from '../sales/records/vendas.ts';
import { rentMonthAfterClosing } from './monthly-rent.ts';
import { type Estadia, estadias, itensEstadia } from './records/estadias.ts';
import { openStays, roomObstacle } from './room-availability.ts';

type Now = Pick<LoggedInCall, 'company' | 'now'>;

/**
 * What a cancelled sale had charged is to be paid again, also by a guest who has left. If it was the closing sale, the stay is
 * open again, unless somebody else has its room.
 */
export function reopenStay({ company, now }: Now, { id: venda_id, estadia_id }: Venda): void {
  const estadia = estadia_id ? company.find(estadias, estadia_id) : undefined;
  if (!estadia) return;
  for (const { id } of company.list(itensEstadia, { where: { venda_id } })) {
    company.update(itensEstadia, id, { venda_id: null });
  }
  if (estadia.venda_id !== venda_id || !isRoomFree({ company, now }, estadia)) return;
  const mensalidade_mes = rentMonthAfterClosing({ company, now }, estadia);
  company.update(estadias, estadia.id, { status: 'aberta', venda_id: null, data_fechamento: null, mensalidade_mes });
}

/** Whether no standing sale was made when the stay was closed. */
export function isUnbilled(company: Records, { venda_id }: Estadia): boolean {
  const venda = venda_id ? company.find(vendas, venda_id) : undefined;
  return !venda || venda.status === 'cancelada';
}

/** For the nights that were still planned. A guest who should have left by today can be billed all the same. */
function isRoomFree(call: Now, { quarto_id, checkout_previsto }: Estadia): boolean {
  if (openStays(call.company, quarto_id).length > 0) return false;
  return !roomObstacle(call, { quarto_id, entrada: todaySaoPaulo(new Date(call.now)), saida: checkout_previsto });
}
