/*
 * Checks what a station receives from the sync routes: that every resource answers, that rows
 * belong to the right company, and that deleted staff are still reported. The first test collects
 * the answers of all listed resources into one object by table name, then checks them together.
 */
import { expect, test } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { bar, mercado } from '../../demo/empresas.ts';
import { caixa } from '../../staff/demo/colaboradores.ts';

/**
 * A resource that is added to the sync routes has to be added here too, or these checks pass it
 * by.
 */
const resources = [
  'empresa',
  'permissoes',
  'formas-pagamento',
  'produtos',
  'produtos/combos',
  'comandas',
  'clientes',
  'preparo',
  'orcamentos',
  'servicos',
  'vendas',
  'caixa',
];
/** The same for every company, so the local tables hold them once. */
const shared = ['permissoes_global', 'sistema_forma_pagamento', 'unidades_medida', 'usuarios', 'colaboradores'];

test('a station gets everything that its company needs without a connection', async () => {
  const app = createDemoServer();
  const cashier = await logIn(app, 'caixa');
  const tables: Record<string, Record<string, unknown>[]> = {};
  const readModels: Record<string, { data: unknown[]; total: number }> = {};
  for (const resource of resources) {
    const { status, body } = await cashier('GET', `/sync/${resource}`);
    expect(status).toBe(200);
    Object.assign(tables, body.tables);
    Object.assign(readModels, body.readModels);
  }

  for (const [table, rows] of Object.entries(tables)) {
    const companies = new Set(rows.map(({ empresa_id }) => empresa_id));
    // Shared rows have no empresa_id, so their set holds just undefined. Empty tables are skipped,
    // as their set would be empty. The table's name is in both arrays so that a failure tells
    // which table it was.
    if (rows.length > 0) expect([table, ...companies]).toEqual([table, shared.includes(table) ? undefined : mercado]);
  }
  expect(readModels['GET /produtos']).toMatchObject({ data: tables.produtos, total: tables.produtos?.length });
  expect(tables.empresa).toHaveLength(1);
  // Searching the whole text finds a salary field in any table, however deeply nested.
  expect(JSON.stringify(tables)).not.toContain('salario');

  const owner = await logIn(app, 'demo');
  const companies = (await owner('GET', '/sync/empresa')).body.tables.empresa;
  // Here every row names its own company, not the one that is logged in.
  expect(companies.map(({ id, empresa_id }: Record<string, string>) => [id, empresa_id])).toEqual(
    expect.arrayContaining([
      [mercado, mercado],
      [bar, bar],
    ]),
  );
  await app.close();
});

test('a station is told who has left, so that they no longer log in there without a connection', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  // Deletes the very cashier account that the first test logs in with; each test has its own
  // server, so they don't disturb each other.
  await owner('DELETE', `/colaboradores/${caixa}`);
  const { colaboradores } = (await owner('GET', '/sync/permissoes')).body.tables;
  expect(colaboradores).toContainEqual(expect.objectContaining({ id: caixa, excluido: true }));
  await app.close();
});
