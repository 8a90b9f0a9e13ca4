import { randomUUID } from 'node:crypto';
import type { PayloadRow } from '../../db/dynamic-columns.ts';
import { wholeNumber } from './sale-amounts.ts';

/** Completes a row of `vendas`, so that sales of the server and of this machine are read alike. */
export function normalizeVendaRowForOfflineCache<Row extends PayloadRow>(
  row: Row,
  source: 'server' | 'offline' = 'server',
) {
  const fromServer = source === 'server';
  const givenOfflineId = textId(row.offline_id ?? row.offlineId);
  const id = textId(row.id) || givenOfflineId || randomUUID();
  const numeroVenda = String(row.numero_venda ?? row.servidor_numero_venda ?? row.numeroVenda ?? id);
  const criadoEm = row.criado_em ?? row.offline_created_em ?? new Date().toISOString();
  const atualizadoEm = row.atualizado_em ?? row.offline_updated_em ?? criadoEm;

  // A literal that spreads the row takes several times as long, and a warm-up brings tens of thousands of sales.
  return Object.assign({}, row, {
    id,
    numero_venda: numeroVenda,
    servidor_venda_id: row.servidor_venda_id ?? (fromServer ? id : null),
    servidor_numero_venda: row.servidor_numero_venda ?? (fromServer ? numeroVenda : null),
    responsavel_venda_id: row.responsavel_venda_id ?? row.usuario_id ?? '',
    total_centavos: wholeNumber(row.total_centavos),
    excluido: row.excluido ?? 0,
    offline_id: givenOfflineId || id,
    sincronizado: row.sincronizado ?? (fromServer ? 1 : 0),
    origem: row.origem ?? (fromServer ? 'servidor' : 'desktop'),
    criado_em: criadoEm,
    atualizado_em: atualizadoEm,
    offline_created_em: row.offline_created_em ?? criadoEm,
    offline_updated_em: row.offline_updated_em ?? atualizadoEm,
  });
}

function textId(value: unknown): string {
  return typeof value === 'string' ? value.trim() : '';
}
