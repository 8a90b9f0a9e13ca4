import { fork } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setImmediate as nextTask } from 'node:timers/promises';
import type { SaveOfflineTables } from '../src/ipc/sync-bridge.ts';
import { openWindowlessHost } from '../testing/windowless-host.ts';

/**
 * How long a counter waits for the host while the server's data is stored: 10,000 products and 50,000 sales, first into an
 * empty database, then over the same rows.
 */
const longestAllowed = 1000;

const folder = mkdtempSync(join(tmpdir(), 'tolvarin-warm-up-'));
const host = openWindowlessHost(folder);
const counter = fork(join(import.meta.dirname, 'counter-calls.ts'), { execArgv: ['--import', 'tsx'] });
let waits: number[] = [];
counter.on('message', async (waited) => {
  waits.push(Number(waited));
  counter.send({ valor: await host.bridge.getConfigLocal({ chave: 'zoom_level' }) });
});
await counterHasAsked();

let longest = 0;
for (const run of ['Primeira carga', 'Atualização']) {
  longest = Math.max(longest, await measure(run));
}

counter.removeAllListeners('message').kill();
host.close();
rmSync(folder, { recursive: true });
console.log(longest < longestAllowed ? 'Em ordem.' : `Lento demais: o limite é de ${longestAllowed} ms.`);
process.exitCode = longest < longestAllowed ? 0 : 1;

async function measure(run: string): Promise<number> {
  const requests = warmUp(new Date().toISOString());
  await counterHasAsked();
  waits = [];
  const startedAt = performance.now();
  for (const request of requests) {
    await nextTask();
    await host.bridge.saveOfflineTables(request);
  }
  const total = performance.now() - startedAt;
  await counterHasAsked();
  const longest = Math.max(...waits);
  console.log(
    `${run}: ${Math.round(total)} ms ao todo; ${waits.length} outras chamadas, a mais demorada esperou ${Math.round(longest)} ms.`,
  );
  return longest;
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
