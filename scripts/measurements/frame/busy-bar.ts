import { join } from 'node:path';
import { openComanda } from '../../../server/comandas/comanda-opening.ts';
import { orderItem } from '../../../server/comandas/comanda-order.ts';
import { comandas } from '../../../server/comandas/records/comandas.ts';
import { demoCall } from '../../../server/demo/demo-call.ts';
import { demoId } from '../../../server/demo/demo-id.ts';
import { fillWithDemonstration } from '../../../server/demo/demonstration.ts';
import { bar } from '../../../server/demo/empresas.ts';
import { Store } from '../../../server/frame/store.ts';
import { gerente } from '../../../server/staff/demo/colaboradores.ts';
import { scratchFolder } from './clean-up.ts';
import type { LargeShop } from './large-shop.ts';
import { serveCompany } from './serve-company.ts';

const COMANDAS = 15_000;
export const OPEN_COMANDAS = 30;

/** A server whose owner works in the demonstration's bar, after a year of comandas and on a full evening. */
export async function startBusyBar(): Promise<LargeShop> {
  console.log('Preparando um bar com 15.000 comandas, 30 delas abertas...');
  const dataFolder = join(scratchFolder(), 'dados');
  const store = new Store(dataFolder, {});
  store.transaction(() => {
    fillWithDemonstration(store, { largeShop: false });
    fillWithComandas(store);
  });
  store.close();

  const shop = await serveCompany(bar, dataFolder);
  await shop.owner('POST', '/caixa/abertura', { valor: 100 });
  return shop;
}

function fillWithComandas(store: Store): void {
  const callAt = (minutesAgo: number) => demoCall(store, bar, gerente, new Date(Date.now() - minutesAgo * 60_000));
  const { company } = callAt(0);
  const toOpen = OPEN_COMANDAS - company.count(comandas, { where: { status: 'aberta' } });
  for (let left = COMANDAS - company.count(comandas, {}); left > 0; left--) {
    const isOpen = left <= toOpen;
    const call = callAt(isOpen ? left : left * 35);
    const mesa_id = isOpen ? demoId('mesa', `${(left % 12) + 1}`) : null;
    const comanda = openComanda(call, { mesa_id, cliente_nome: `Cliente ${left}` });
    for (const descricao of ['Chope', 'Petisco', 'Prato']) {
      orderItem(call, comanda, { descricao, quantidade: 2, valor_unitario_centavos: 1800, brinde: false });
    }
    if (!isOpen) company.update(comandas, comanda.id, { status: 'fechada', data_fechamento: call.now });
  }
}
