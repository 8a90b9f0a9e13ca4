import { join } from 'node:path';
import { createServer } from '../../../server/server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { atEnd, scratchFolder } from './clean-up.ts';
import type { LargeShop } from './large-shop.ts';

/** A server whose owner works in this company of the demonstration, or of what `dataFolder` already holds. */
export async function serveCompany(company: string, dataFolder = join(scratchFolder(), 'dados')): Promise<LargeShop> {
  const server = createServer({ dataFolder });
  const address = await server.listen({ port: 0, host: 'localhost' });
  atEnd(() => server.close());
  const owner = await logIn(server, 'demo', company);
  await owner('POST', '/auth/salvar-ultima-empresa', { empresa_id: company });
  return { server, address, owner, codes: [] };
}
