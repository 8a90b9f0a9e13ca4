import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { normalizeVendaRowForOfflineCache } from './normalize-venda-row.ts';

const now = '2024-05-01T12:00:00.000Z';
const before = '2024-04-01T12:00:00.000Z';

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(now) });
});

afterEach(() => {
  vi.useRealTimers();
});

test("a server's sale keeps its fields and gets those that offline sales have", () => {
  const row = {
    numero_venda: 41,
    id: ' v1 ',
    usuario_id: 'dono',
    total_centavos: '1250.9',
    criado_em: before,
    nota: [],
  };
  const completed = normalizeVendaRowForOfflineCache(row);
  expect(completed).toEqual({
    numero_venda: '41',
    id: 'v1',
    usuario_id: 'dono',
    total_centavos: 1250,
    criado_em: before,
    nota: [],
    servidor_venda_id: 'v1',
    servidor_numero_venda: '41',
    responsavel_venda_id: 'dono',
    excluido: 0,
    offline_id: 'v1',
    sincronizado: 1,
    origem: 'servidor',
    atualizado_em: before,
    offline_created_em: before,
    offline_updated_em: before,
  });
  expect(Object.keys(completed).slice(0, 6)).toEqual(Object.keys(row));
});

test('a sale of this machine is marked as not yet sent', () => {
  const row = normalizeVendaRowForOfflineCache({ id: 7, offlineId: 'o1', total_centavos: 'x' }, 'offline');
  expect(row).toMatchObject({
    id: 'o1',
    numero_venda: 'o1',
    servidor_venda_id: null,
    servidor_numero_venda: null,
    total_centavos: 0,
    sincronizado: 0,
    origem: 'desktop',
    criado_em: now,
  });
});
