/*
 * Follows one WhatsApp connection from its creation to its end, checking at each stage whether a
 * receipt can be sent to a customer.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { demoId } from '../../demo/demo-id.ts';
import { demoEmpresa } from '../../demo/empresas.ts';

test('receipts go out from the scanning of the code until the disconnection', async () => {
  const app = createDemoServer();
  // Only Date stands still, so the requests to the server, which rely on real timers, still run.
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => {
    vi.useRealTimers();
    return app.close();
  });
  const company = demoEmpresa('oficina');
  const owner = await logIn(app, 'demo', company);
  const sendTo = async (nome: string) => {
    const path = `/clientes/${demoId('cliente', `${company} ${nome}`)}/enviar-whatsapp-credito`;
    return (await owner('POST', path, { html: '<p>Recibo</p>', mensagem: 'Olá' })).body;
  };

  await owner('POST', '/integracao-whatsapp/criar-conexao', { nome_conexao: 'Loja' });
  expect(await sendTo('Caio Fontana')).toMatchObject({ codigo: 'WHATSAPP_DESCONECTADO' });

  // No call tells the server that the code was scanned: five seconds on the clock are enough for
  // the connection to count as made.
  vi.advanceTimersByTime(5000);
  expect(await sendTo('Caio Fontana')).toEqual({ numero: '5519990010102' });
  // Connected by now, so this refusal is about the customer's phone number.
  expect(await sendTo('Íris Camargo')).toMatchObject({ erro: 'TELEFONE_INVALIDO' });

  const { conexao } = (await owner('GET', '/integracao-whatsapp/status')).body;
  await owner('POST', `/integracao-whatsapp/${conexao.id_conexao}/desconectar`);
  expect((await owner('GET', '/integracao-whatsapp/alerta')).body).toMatchObject({ desconectado: true });
});
