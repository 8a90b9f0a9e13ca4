import { fork } from 'node:child_process';
import { join } from 'node:path';
import { setImmediate as nextTask } from 'node:timers/promises';
import type { SaveOfflineTables } from '../../src/ipc/sync-bridge.ts';
import { openWindowlessHost } from '../../testing/windowless-host.ts';
import { atEnd, scratchFolder } from './frame/clean-up.ts';
import { heading, report, timesOf } from './frame/report.ts';

// How long a counter waits for the host while the server's data is stored: 10,000 products and 50,000 sales, first into an
// empty database, then over the same rows.
const LONGEST_WAIT = 1000;

const host = openWindowlessHost(scratchFolder());
atEnd(host.close);
const counter = fork(join(import.meta.dirname, 'frame', 'counter-calls.ts'), { execArgv: ['--import', 'tsx'] });
atEnd(() => counter.removeAllListeners('message').kill());
let waits: number[] = [];
counter.on('message', async (waited) => {
  waits.push(Number(waited));
  counter.send({ valor: await host.bridge.getConfigLocal({ chave: 'zoom_level' }) });
});

for (const run of ['Primeira carga', 'Atualização']) {
  const requests = warmUp(new Date().toISOString());
  await counterHasAsked();
  waits = [];
  const total = await timesOf(async () => {
    for (const request of requests) {
      await nextTask();
      await host.bridge.saveOfflineTables(request);
    }
  });
  await counterHasAsked();
  heading(run);
  report('Ao todo', total);
  report(`Espera de ${waits.length} outras chamadas`, waits, LONGEST_WAIT);
}

/** Two more calls: the first of them tells of the one that was on its way. */
async function counterHasAsked(): Promise<void> {
  const enough = waits.length + 2;
  while (waits.length < enough) await nextTask();
}

function warmUp(atualizado_em: string): SaveOfflineTables[] {
  const companyId = 'loja';
  const produtos = Array.from({ length: 10_000 }, (_, index) => ({
    id: `produto-${index}`,
    empresa_id: companyId,
    nome: `Produto ${index}`,
    descricao: 'Pacote com doze unidades',
    codigo: String(index),
    codigo_barras: String(7_890_000_000_000 + index),
    categoria_id: `categoria-${index % 40}`,
    tipo_venda: 'unitario',
    unidade_medida_id: 1,
    custo: 5.5,
    preco: 9.9,
    margem: 80,
    preco_promocional: null,
    estoque: index % 100,
    estoque_minimo: 5,
    ncm: '21069090',
    cfop: '5102',
    ativo: true,
    excluido: false,
    componentes: [],
    criado_em: atualizado_em,
    atualizado_em,
  }));
  const vendas = Array.from({ length: 50_000 }, (_, index) => ({
    id: `venda-${index}`,
    numero_venda: String(index),
    empresa_id: companyId,
    usuario_id: 'dono',
    responsavel_venda_id: `vendedor-${index % 5}`,
    cliente_id: index % 3 === 0 ? `cliente-${index % 900}` : null,
    total_centavos: index,
    desconto_geral_centavos: 0,
    status: 'concluida',
    modalidade_venda: 'varejo',
    comanda_id: null,
    excluido: false,
    criado_em: atualizado_em,
    atualizado_em,
  }));
  return [
    { companyId, tables: { produtos }, replaceAll: true },
    { companyId, tables: { vendas }, replaceAll: false, replaceSaleRows: true },
  ];
}
