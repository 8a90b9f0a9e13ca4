import { expect, test } from 'vitest';
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { bar } from '../../demo/empresas.ts';

test('a reminder raises its notice on its days, as long as it asks for one', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo', bar);
  const noticed = async () => {
    const { body } = await owner('GET', '/avisos');
    return body.filter(({ descricao }: { descricao: string }) => descricao === 'Pagar o gás').length;
  };

  const reminder = { nome: 'Pagar o gás', todo_dia: false, data_inicio: todaySaoPaulo(), repeticao: 'nunca' };
  const { id } = (await owner('POST', '/lembretes', { ...reminder, descricao: 'Boleto na gaveta' })).body;
  expect(await noticed()).toBe(1);

  const { body: changed } = await owner('PUT', `/lembretes/${id}`, { ...reminder, notificar_sistema: false });
  expect(changed).toMatchObject({ id, descricao: null, notificar_sistema: false });
  expect(await noticed()).toBe(0);
  await app.close();
});
