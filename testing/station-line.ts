import { AxiosError } from 'axios';
import { onTestFinished, vi } from 'vitest';
import { mercado } from '../server/demo/empresas.ts';
import { demoOwner } from '../server/shell/demo/usuarios.ts';
import { apiClient } from '../src/renderer/data/api-client.ts';
import { createDemoServer } from './demo-server.ts';
import { logIn } from './server-session.ts';

/** For tests: connects an offline station to the demonstration's market, over a line that can be cut. */
export async function connectToMarket() {
  const app = createDemoServer();
  onTestFinished(() => app.close());
  const owner = await logIn(app, 'demo');
  // The host fetches the products' pictures by itself.
  vi.stubGlobal('fetch', async () => new Response('imagem'));
  localStorage.setItem('token', 'online');
  localStorage.setItem('companyId', mercado);
  localStorage.setItem('user', JSON.stringify({ id: demoOwner, nome: 'Dona Rita', papel: 'proprietario' }));

  const line = {
    /** Calls of another station. */
    elsewhere: owner,
    /** Requests like "get /vendas/7" that don't get through. */
    loses: (_request: string) => false,
    cut: () => void vi.stubGlobal('navigator', { onLine: false }),
    restore: () => void vi.stubGlobal('navigator', { onLine: true }),
  };
  apiClient.defaults.adapter = async (config) => {
    const path = apiClient.getUri(config).slice(apiClient.getUri().length - 1);
    if (!navigator.onLine || line.loses(`${config.method} ${path}`)) {
      throw new AxiosError('Network Error', 'ERR_NETWORK', config);
    }
    const method = config.method?.toUpperCase() as Parameters<typeof owner>[0];
    const { status, body } = await owner(method, path, config.data && JSON.parse(config.data));
    const response = { status, statusText: '', headers: {}, config, data: body };
    if (!config.validateStatus?.(status)) throw new AxiosError(body.mensagem, undefined, config, null, response);
    return response;
  };
  line.restore();
  return line;
}
