import { join } from 'node:path';
import { deliveryMenu } from '../../../server/delivery/delivery-menu.ts';
import { demoOrder } from '../../../server/delivery/demo/demo-order.ts';
import { lojaOf } from '../../../server/delivery/loja.ts';
import { makeOrder } from '../../../server/delivery/order-making.ts';
import { moveOrder } from '../../../server/delivery/order-moves.ts';
import { configuracoesDelivery, deliverySettings } from '../../../server/delivery/records/configuracoes-delivery.ts';
import { fillWithDemonstration } from '../../../server/demo/demonstration.ts';
import { lojaGrande } from '../../../server/demo/loja-grande/loja-grande.ts';
import type { Records } from '../../../server/frame/records.ts';
import { Store } from '../../../server/frame/store.ts';
import { addPicture } from '../../../server/products/demo/pictures.ts';
import { produtos } from '../../../server/products/records/produtos.ts';
import { openingHours } from '../../../server/settings/demo/opening-hours.ts';
import { scratchFolder } from './clean-up.ts';
import type { LargeShop } from './large-shop.ts';
import { serveCompany } from './serve-company.ts';

export const DELIVERY_PRODUCTS = 300;
const SLUG = 'paineira-alta';

export interface DeliveryShop extends LargeShop {
  storefront: string;
}

/** A server whose large shop offers 300 products to its customers, and has so many orders of today. */
export async function startDeliveryShop(orders = 0): Promise<DeliveryShop> {
  console.log('Preparando uma loja com 300 produtos no cardápio...');
  const dataFolder = join(scratchFolder(), 'dados');
  const store = new Store(dataFolder, {});
  store.transaction(() => {
    fillWithDemonstration(store, { largeShop: true });
    openDelivery(store.company(lojaGrande));
    openingHours({ abertura: '00:00', fechamento: '23:59' })({
      companyId: lojaGrande,
      company: store.company(lojaGrande),
      store,
    });
    takeOrders(store, orders);
  });
  store.close();

  const shop = await serveCompany(lojaGrande, dataFolder);
  await shop.owner('POST', '/caixa/abertura', { valor: 100 });
  return { ...shop, storefront: `${shop.address}/sistema/delivery/${SLUG}` };
}

/** Every second one is accepted. */
function takeOrders(store: Store, count: number): void {
  const loja = lojaOf(store, lojaGrande);
  const [first, second] = deliveryMenu(loja).produtos.filter(({ grupos_componentes }) => !grupos_componentes.length);
  for (let place = 1; place <= count; place++) {
    const who = { nome: `Cliente ${place}`, telefone: '(19) 99120-0400' };
    const pedido = makeOrder(loja, demoOrder(loja, { [String(first?.nome)]: 1, [String(second?.nome)]: 2 }, who));
    if (place % 2 === 0) moveOrder(loja, pedido.id, 'aceito');
  }
}

function openDelivery(company: Records): void {
  company.update(configuracoesDelivery, deliverySettings(company).id, { link_delivery: SLUG });
  const url_imagem = addPicture(company, 'bottle', '#6b4423');
  const everyShelf = company.list(produtos, { where: { ativo: true } });
  const step = Math.floor(everyShelf.length / DELIVERY_PRODUCTS);
  for (let place = 0; place < DELIVERY_PRODUCTS; place++) {
    const produto = everyShelf[place * step];
    if (!produto) throw new Error('A loja grande tem produtos de menos.');
    const descricao = `${produto.nome}, entregue em casa no mesmo dia.`;
    company.update(produtos, produto.id, { delivery: true, descricao, url_imagem });
  }
}
