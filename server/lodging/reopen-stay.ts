import { todaySaoPaulo } from '../../src/renderer/data/days.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import type { Venda } from '../sales/records/vendas.ts';
import { rentMonthAfterClosing } from './monthly-rent.ts';
import { type Estadia, estadias, itensEstadia } from './records/estadias.ts';
import { openStays, roomObstacle } from './room-availability.ts';

type Now = Pick<LoggedInCall, 'company' | 'now'>;

/**
 * A stay whose closing sale is cancelled is open again, unless somebody else has its room. A cancelled month goes back onto the
 * account of a guest who is still there.
 */
export function reopenStay({ company, now }: Now, { id: venda_id, estadia_id, itens }: Venda): void {
  const estadia = estadia_id ? company.find(estadias, estadia_id) : undefined;
  if (estadia?.venda_id === venda_id && isRoomFree({ company, now }, estadia)) {
    const mensalidade_mes = rentMonthAfterClosing({ company, now }, estadia);
    company.update(estadias, estadia.id, { status: 'aberta', venda_id: null, data_fechamento: null, mensalidade_mes });
    return;
  }
  if (estadia?.status !== 'aberta') return;
  for (const { produto_id, descricao, quantidade, valor_unitario_centavos } of itens) {
    const line = { produto_id, descricao, quantidade, valor_unitario_centavos };
    company.insert(itensEstadia, { ...line, estadia_id: estadia.id });
  }
}

/** For the nights that were still planned. A guest who should have left by today can be billed all the same. */
function isRoomFree(call: Now, { quarto_id, checkout_previsto }: Estadia): boolean {
  if (openStays(call.company, quarto_id).length > 0) return false;
  return !roomObstacle(call, { quarto_id, entrada: todaySaoPaulo(new Date(call.now)), saida: checkout_previsto });
}
