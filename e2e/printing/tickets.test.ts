import { bar } from '../../server/demo/empresas.ts';
import type { DeliveryOrder } from '../../src/renderer/delivery/pedido-delivery-record.ts';
import { startStation } from '../../testing/browser/desktop-station.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { expectPrinted } from '../../testing/browser/printed.ts';
import { test } from '../../testing/browser/stoppable-server.ts';
import { printedText, startRecordingPrinter } from '../../testing/recording-printer.ts';

declare const tested: typeof import('../../testing/pages/tickets-page.ts');

test('printers that get text alone lose nothing of an order, nor the code of a table', async ({ server }, {
  outputDir,
}) => {
  const { page, printer, kill } = await openStation(server, outputDir, { comanda: 80, delivery: 58 });
  const pedido = {
    id: 'p1',
    numero_pedido: 43,
    itens: [
      {
        descricao: 'X-Burger artesanal com queijo',
        quantidade: 2,
        valor_centavos: 6590,
        observacao: 'sem cebola',
        componentes: [{ componente_nome: 'Bacon', quantidade: 3, preco_unitario_centavos: 300 }],
      },
    ],
    valor_subtotal_centavos: 6590,
    valor_total_centavos: 6590,
  } as unknown as DeliveryOrder;
  expect(await page.evaluate((order) => tested.printDeliveryOrder({ pedido: order }), pedido)).toBe(true);
  await expectPrinted(printer, /COBRAR DO CLIENTE: R\$ 65,90/);
  expect(printedText(printer)).toContain('2 X-Burger artesanal R$ 65,90 com queijo Bacon x3 +R$ 3,00 Obs: sem cebola');

  const conteudo = 'https://tolvarin.example/mesa/7';
  await page.evaluate((text) => tested.printTableQrCard(7, '<svg></svg>', { conteudo: text }), conteudo);
  await expect.poll(() => printer.jobs).toHaveLength(2);
  expect(printedText(printer)).toMatch(/MESA 7.*https:\/\/tolvarin\.example\/mesa\/7.*Aponte a camera/);
  await kill();
});

test('the kitchen gets its ticket without the server, and only once', async ({ ownServer }, { outputDir }) => {
  const { page, printer, kill } = await openStation(ownServer.address, outputDir, { cozinha: 80 });
  const comanda = await page.evaluate(async () => {
    await tested.runDesktopSync(true);
    const { data } = await tested.apiClient.get('/comandas');
    return data.find(({ mesa_numero }: { mesa_numero: string }) => Number(mesa_numero) === 3);
  });

  await ownServer.stop();
  const isOffline = () => page.evaluate(() => tested.checkBackendHealth().then(() => tested.isOfflineMode()));
  await expect.poll(isOffline).toBe(true);
  const lote_pedido_id = await page.evaluate(async (id) => {
    const { data } = await tested.apiClient.get('/produtos', { params: { search: 'Picadinho' } });
    const [{ id: produto_id, nome: descricao }] = data.data;
    const itens = [
      { produto_id, descricao, quantidade: 2, observacoes: 'sem arroz', componentes: [{ nome: 'Farofa' }] },
    ];
    return (await tested.apiClient.post(`/comandas/${id}/itens/lote`, { itens })).data.lote_pedido_id;
  }, comanda.id);
  await expectPrinted(
    printer,
    /ORDEM DE PREPARO.*COZINHA.*MESA 3 CLIENTE Marina.*2x.*PICADINHO DA CASA.*\+FAROFA.*OBS: SEM ARROZ/,
  );

  await ownServer.restart();
  const arePrinted = await page.evaluate(async (sent) => {
    await tested.reconnectWithStoredCredentials();
    await tested.runDesktopSync(true);
    const itens = (await tested.listarItensPreparo({ board: true })).filter((item) => item.lote_pedido_id === sent);
    const [first] = itens;
    if (!first) throw new Error('O servidor não recebeu o pedido.');
    const order = { ...first, comanda_numero: null, modo_impressao_pedido: 'por_produto', itens } as const;
    const print = (lote_pedido_id: string) => tested.autoPrintPreparationBatch({ ...order, lote_pedido_id });
    return [await print(sent), await print('outro pedido')];
  }, lote_pedido_id);
  expect(arePrinted).toEqual([false, true]);
  await expect.poll(() => printer.jobs).toHaveLength(2);
  await kill();
});

/** The bar's desktop edition, with one printer for all that is printed: `papers` has the destinations and their widths. */
async function openStation(server: string, outputDir: string, papers: Record<string, number>) {
  const host = await startStation(outputDir, server, 'tickets-page.ts');
  const printer = await startRecordingPrinter();

  const printers = Object.entries(papers).map(([destination, largura_papel_mm]) => {
    const config = {
      modo_conexao: 'rede',
      host: '127.0.0.1',
      porta: printer.port,
      largura_papel_mm,
      auto_imprimir: true,
    };
    return Object.entries(config).map(([field, value]) => [`impressora_${destination}_${field}`, value]);
  });
  await host.page.evaluate(
    async ({ companyId, config }) => {
      await tested.loginWithOfflineFallback('demo', 'demo1234');
      localStorage.setItem('companyId', companyId);
      await tested.salvarConfigImpressao(config);
    },
    { companyId: bar, config: Object.fromEntries(printers.flat()) },
  );
  return {
    page: host.page,
    printer,
    kill: async () => {
      printer.close();
      await host.kill();
    },
  };
}
