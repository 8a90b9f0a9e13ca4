import { newId } from '../../data/new-id.ts';
import { getCompanyId } from '../../data/session/session.ts';
import type { SaleInProgress } from '../sale-in-progress.ts';
import { type PreVenda, parkedSale } from './pre-venda-record.ts';

/** One list for all companies that use this machine. */
const STORAGE_KEY = 'preVendasTolvarin';

/** Those of the current company, newest first; none when the list can't be read. */
export function listPreVendas(): PreVenda[] {
  try {
    return readAll()
      .filter(({ empresa_id }) => !empresa_id || empresa_id === getCompanyId())
      .sort((one, other) => other.dataCriacao.localeCompare(one.dataCriacao));
  } catch {
    return [];
  }
}

export function savePreVenda(nome: string, sale: SaleInProgress, now = new Date()): void {
  writeAll([...readAll(), { id: newId(), nome, empresa_id: getCompanyId(), ...parkedSale(sale, now) }]);
}

/** Fails when it is gone, sold in another window for one. */
export function updatePreVenda(id: string, sale: SaleInProgress, now = new Date()): void {
  const all = readAll();
  if (!all.some((preVenda) => preVenda.id === id)) throw new Error('Pré-venda não encontrada.');
  writeAll(all.map((preVenda) => (preVenda.id === id ? { ...preVenda, ...parkedSale(sale, now) } : preVenda)));
}

/** False when the storage failed; a sale that was just saved goes on regardless. */
export function removePreVenda(id: string): boolean {
  try {
    writeAll(readAll().filter((preVenda) => preVenda.id !== id));
    return true;
  } catch (error) {
    console.error('Erro ao excluir pré-venda', error);
    return false;
  }
}

/** What is damaged is lost already, and must not stand in the way of the next pre-sale. */
function readAll(): PreVenda[] {
  const stored = localStorage.getItem(STORAGE_KEY) ?? '[]';
  try {
    return JSON.parse(stored).filter((entry: Partial<PreVenda> | null) => entry?.dataCriacao && entry.items);
  } catch {
    return [];
  }
}

function writeAll(preVendas: PreVenda[]): void {
  localStorage.setItem(STORAGE_KEY, JSON.stringify(preVendas));
}
