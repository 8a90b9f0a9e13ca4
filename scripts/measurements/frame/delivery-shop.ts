import { join } from 'node:path';
import { configuracoesDelivery, deliverySettings } from '../../../server/delivery/records/configuracoes-delivery.ts';
import { fillWithDemonstration } from '../../../server/demo/demonstration.ts';
import { lojaGrande } from '../../../server/demo/loja-grande/loja-grande.ts';
import type { Records } from '../../../server/frame/records.ts';
import { Store } from '../../../server/frame/store.ts';
import { addPicture } from '../../../server/products/demo/pictures.ts';
import { produtos } from '../../../server/products/records/produtos.ts';
import { createServer } from '../../../server/server.ts';
import { openingHours } from '../../../server/settings/demo/opening-hours.ts';
import { atEnd, scratchFolder } from './clean-up.ts';

export const DELIVERY_PRODUCTS = 300;
const SLUG = 'paineira-alta';

/** A server whose large shop offers 300 products to its customers. Answers the storefront's address. */
export async function startDeliveryShop(): Promise<string> {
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
  });
  store.close();

  const server = createServer({ dataFolder });
  const address = await server.listen({ port: 0, host: 'localhost' });
  atEnd(() => server.close());
  return `${address}/sistema/delivery/${SLUG}`;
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
