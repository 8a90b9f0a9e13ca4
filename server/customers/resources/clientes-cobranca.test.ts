/*
 * Checks the WhatsApp charges against a demo server filled with the demo companies. Each test
 * starts its own server and closes it at the end, so charges recorded in one cannot disturb
 * another.
 */
import { expect, onTestFinished, test } from 'vitest';
import { formatCentavos } from '../../../src/renderer/data/money.ts';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { demoId } from '../../demo/demo-id.ts';
import { demoEmpresa, mercado } from '../../demo/empresas.ts';

// Each case names the customer, what the GET should show about the obstacle, and the error code
// the POST should give.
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
  // Still null after the refused POST, which shows that nothing was recorded.
  expect((await owner('GET', path)).body).toMatchObject({ ...prepared, ultima_cobranca_em: null });
});

test('a charge asks for each installment by its own day, and tells apart what is due', async () => {
  const app = createDemoServer();
  onTestFinished(() => app.close());
  const owner = await logIn(app, 'demo');
  const path = `/clientes/${demoId('cliente', `${mercado} Eduardo Pires`)}/cobranca-whatsapp`;

  const { vendas, total_centavos, mensagem_sugerida } = (await owner('GET', path)).body;
  // One installment is ten days late and two are still to come. The oldest is first, so
  // `vendas[0]` is the late one.
  expect(vendas.map(({ dias }: { dias: number }) => dias)).toEqual([-10, 20, 50]);
  const [late, total] = [vendas[0].valor_centavos, total_centavos].map(formatCentavos);
  // This wording appears only when some of the debt is past due and some is not.
  expect(mensagem_sugerida).toContain(`\n\nJá venceu: ${late}. Total em aberto: ${total}.\n\n`);
});
