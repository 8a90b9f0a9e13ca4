import { expect, onTestFinished, test } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { demoId } from '../../demo/demo-id.ts';
import { demoEmpresa, mercado } from '../../demo/empresas.ts';

test.each([
  ['without a phone', mercado, 'Íris Camargo', { telefone_whatsapp: '' }, 'TELEFONE_INVALIDO'],
  [
    'without a connection',
    demoEmpresa('oficina'),
    'Caio Fontana',
    { whatsapp_conectado: false },
    'WHATSAPP_DESCONECTADO',
  ],
])('a charge %s is refused, and does not count as sent', async (_, company, nome, prepared, erro) => {
  const app = createDemoServer();
  onTestFinished(() => app.close());
  const owner = await logIn(app, 'demo', company);
  const path = `/clientes/${demoId('cliente', `${company} ${nome}`)}/cobranca-whatsapp`;

  expect((await owner('POST', path, { mensagem: 'Olá', confirmar_repeticao: false })).body.erro).toBe(erro);
  expect((await owner('GET', path)).body).toMatchObject({ ...prepared, ultima_cobranca_em: null });
});
