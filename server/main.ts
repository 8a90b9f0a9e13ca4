/*
 * Starts the server from command-line flags and environment variables, and turns known start
 * failures into advice in Portuguese. The zone module is imported first and only for its effect,
 * so it runs before the others load.
 */
import './business-zone.ts';
import type { AddressInfo } from 'node:net';
import { orderWatch } from './delivery/order-watch.ts';
import { arrivingOrders } from './demo/arriving-orders.ts';
import { Refusal } from './frame/refusal.ts';
import { resources } from './resources.ts';
import { createServer } from './server.ts';

try {
  const largeShop = process.argv.includes('--loja-grande');
  if (largeShop) console.log('Preparando a loja grande. Na primeira vez demora alguns segundos...');
  const app = createServer({
    dataFolder: process.env.TOLVARIN_DATA || 'dados',
    startAfresh: process.argv.includes('--recomecar'),
    largeShop,
    resources: [...resources, orderWatch, ...(process.argv.includes('--pedidos-ao-vivo') ? [arrivingOrders] : [])],
  });
  // Registered before listening. As each handler runs once, a second signal of the same kind gets
  // Node's default and ends the process even if closing hangs.
  for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => app.close());
  await app.listen({ port: Number(process.env.PORT || 3000) });
  // Read back from the server because PORT=0 lets the system pick a free port.
  const { port } = app.server.address() as AddressInfo;
  console.log(`Tolvarin em http://localhost:${port}/sistema/`);
  console.log('Login de demonstração: demo, senha demo1234');
} catch (error) {
  console.error(startFailure(error as NodeJS.ErrnoException));
  process.exit(1);
}

/**
 * Gives a text for the failures a user can solve, and otherwise the error itself, so that its
 * stack is printed.
 */
function startFailure(error: NodeJS.ErrnoException): unknown {
  const otherPort = process.platform === 'win32' ? 'set PORT=3100' : 'PORT=3100';
  if (error.code === 'EADDRINUSE')
    return `A porta ${process.env.PORT || 3000} já está em uso. Escolha outra com ${otherPort}.`;
  if (error.code === 'SQLITE_BUSY')
    return 'Outro servidor já usa esta pasta de dados. Encerre-o ou escolha outra com TOLVARIN_DATA.';
  if (error instanceof Refusal)
    return 'A demonstração não combina com os dados desta pasta. Comece de novo com --recomecar.';
  return error;
}
