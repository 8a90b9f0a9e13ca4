import { join } from 'node:path';
import { expect } from '@playwright/test';
import type { FastifyInstance } from 'fastify';
import { ean13 } from '../../../server/demo/ean13.ts';
import { lojaGrande } from '../../../server/demo/loja-grande/loja-grande.ts';
import { createServer } from '../../../server/server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { atEnd, scratchFolder } from './clean-up.ts';

export interface LargeShop {
  server: FastifyInstance;
  address: string;
  /** Calls the server as the shop's owner. */
  owner: Awaited<ReturnType<typeof logIn>>;
  /** Barcodes of plain products, which `productName` names. */
  codes: string[];
}

const PRODUCTS = 10_000;

/** A server whose owner works in a shop with 10,000 products, a year of sales and an open register. */
export async function startLargeShop(): Promise<LargeShop> {
  console.log('Preparando uma loja com 10.000 produtos e um ano de vendas...');
  const server = createServer({ dataFolder: join(scratchFolder(), 'dados'), largeShop: true });
  const address = await server.listen({ port: 0, host: 'localhost' });
  atEnd(() => server.close());

  const owner = await logIn(server, 'demo', lojaGrande);
  await owner('POST', '/auth/salvar-ultima-empresa', { empresa_id: lojaGrande });
  await owner('POST', '/caixa/abertura', { valor: 100 });
  const { total } = (await owner('GET', '/produtos')).body;
  const codes = Array.from({ length: PRODUCTS - total }, (_, index) => ean13(500_000 + index));
  for (const code of codes) {
    await owner('POST', '/produtos', { nome: productName(code), codigo_barras: code, preco: 4.99 });
  }
  expect((await owner('GET', '/produtos')).body.total).toBe(PRODUCTS);
  return { server, address, owner, codes: codes.reverse() };
}

export function productName(code: string): string {
  return `Artigo ${code}`;
}
