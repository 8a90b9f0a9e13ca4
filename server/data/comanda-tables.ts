/*
 * Builds the local rows for tables, cards, comandas and the preparation of their items. Each
 * function takes a since moment that bounds the history, while settings, cards and tables come
 * whole. Readers turn stored records into rows, and settings are wrapped in an array because every
 * table is a list of rows.
 */
import { itemsOf } from '../comandas/comanda-bill.ts';
import { comandaItemReader, comandaReader } from '../comandas/comanda-reader.ts';
import { cartoesComanda } from '../comandas/records/cartoes-comanda.ts';
import { comandas } from '../comandas/records/comandas.ts';
import { comandaSettings } from '../comandas/records/comandas-configuracoes.ts';
import { preparationStations } from '../comandas/records/estacoes-preparo.ts';
import { itensPreparo } from '../comandas/records/itens-preparo.ts';
import { preparationSettings } from '../comandas/records/preparo-configuracoes.ts';
import { listTables } from '../comandas/resources/comandas-mesas.ts';
import { preparationReader } from '../comandas/resources/itens-preparo.ts';
import type { Caller } from '../frame/caller.ts';
import type { Records } from '../frame/records.ts';
import { impressoesDocumentos } from '../printing/records/impressoes-documentos.ts';

/** Tables, cards and comandas: the open ones, and what was closed since a day. */
export function comandaTables(everything: Records, { company, ownerId }: Caller, since: string) {
  // Open comandas are kept whatever their age. The bound on the others compares data_abertura. The
  // two lists ask for different statuses, so no comanda comes twice, and the items below are taken
  // from exactly these comandas.
  const kept = [
    ...company.list(comandas, { where: { status: 'aberta' } }),
    ...company.list(comandas, { where: { status: ['fechada', 'cancelada'], data_abertura: { from: since } } }),
  ];
  return {
    mesas: listTables(company, ownerId),
    comandas: kept.map(comandaReader(everything, company)),
    itens_comanda: kept.flatMap((comanda) => itemsOf(company, comanda)).map(comandaItemReader(company)),
    cartoes_comanda: company.list(cartoesComanda),
    comandas_configuracoes: [comandaSettings(company)],
  };
}

export function preparationTables({ company }: Caller, since: string) {
  // One condition serves both the items and the printing history, so they reach back equally far.
  const recent = { where: { criado_em: { from: since } } };
  return {
    estacoes_preparo: preparationStations(company),
    itens_preparo: company.list(itensPreparo, recent).map(preparationReader(company)),
    itens_preparo_configuracoes: [preparationSettings(company)],
    impressao_documentos_historico: company.list(impressoesDocumentos, recent),
  };
}
