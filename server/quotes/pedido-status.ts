/*
 * Manages the columns of a company's pedido board and finds them by code. Lookups by code, new
 * columns and reordering go through pedidoStatuses, so the built-in columns exist before anything
 * depends on them. Built-in columns can be moved but not renamed or removed, because other code
 * finds them by their codigo. Custom columns have no codigo and are known by id alone.
 */
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { pedidos } from './records/pedidos.ts';
import { type CodigoStatusPedido, type StatusPedido, statusPedidos } from './records/status-pedidos.ts';

/** The columns of a company's board from the left. Its built-in ones are made when they are first asked for. */
export function pedidoStatuses(company: Records): StatusPedido[] {
  // One built-in column is enough to count the set as made. A read can therefore write, but only
  // while the company has none.
  if (!company.first(statusPedidos, { where: { tipo: 'sistema' } })) {
    builtInStatuses.forEach(([codigo, descricao, cor_hexa], index) => {
      company.insert(statusPedidos, { codigo, descricao, cor_hexa, tipo: 'sistema', ordem: index + 1, ativo: true });
    });
  }
  return company.list(statusPedidos, { sort: 'ordem' });
}

export function statusOfCode(company: Records, codigo: string): StatusPedido {
  const status = pedidoStatuses(company).find((known) => known.codigo === codigo);
  if (!status) throw new Refusal(400, 'STATUS_INVALIDO', 'Status inválido.');
  return status;
}

/** A pedido that was finished or cancelled keeps its status. */
export function closedStatusIds(company: Records): string[] {
  // Matches by codigo, which custom columns lack, so a custom column never closes a pedido
  // whatever its name.
  return pedidoStatuses(company)
    .filter(({ codigo }) => codigo === 'finalizado' || codigo === 'cancelado')
    .map(({ id }) => id);
}

export function createStatus(company: Records, form: StatusForm): StatusPedido {
  // Math.max gets at least the built-in columns, so it never runs on an empty list. With the six
  // at 1 to 6, the first custom column gets 7.
  const ordem = Math.max(...pedidoStatuses(company).map((status) => status.ordem)) + 1;
  return company.insert(statusPedidos, { ...statusFields(form), tipo: 'custom', codigo: null, ordem, ativo: true });
}

export function changeStatus(company: Records, id: string, form: StatusForm): StatusPedido {
  demandOwnStatus(company, id);
  // Only name and colour are written; place and tipo stay.
  return company.update(statusPedidos, id, statusFields(form));
}

export function removeStatus(company: Records, id: string): void {
  demandOwnStatus(company, id);
  // Pedidos refer to their column by id, so one that is still in use has to be emptied first.
  if (company.first(pedidos, { where: { status_id: id } })) {
    throw new Refusal(409, 'STATUS_EM_USO', 'Este status tem pedidos. Mova-os para outro status antes de excluí-lo.');
  }
  company.remove(statusPedidos, id);
}

/** Columns that aren't named, such as hidden ones, follow the named ones. */
export function orderStatuses(company: Records, ordem: readonly { status_id: string; ordem: number }[]): void {
  const statuses = pedidoStatuses(company);
  const placeOf = new Map(ordem.map((place) => [place.status_id, place.ordem]));
  // Two unnamed columns give Infinity - Infinity, which is NaN; `|| 0` makes that a tie, and the
  // stable sort keeps their former order. With columns A, B, C, D and places for D (1) and B (2),
  // the result is D, B, A, C.
  const placed = statuses.toSorted((a, b) => (placeOf.get(a.id) ?? Infinity) - (placeOf.get(b.id) ?? Infinity) || 0);
  // The sent places only decide the order. They are rewritten as 1, 2, 3 and so on, so gaps and
  // duplicates in the form aren't stored.
  placed.forEach(({ id }, index) => {
    company.update(statusPedidos, id, { ordem: index + 1 });
  });
}

export interface StatusForm {
  descricao: string;
  cor_hexa: string;
}

/**
 * Checks and returns the two editable fields alone, so other properties of a form never reach the
 * record. The name is trimmed before it is measured: 32 characters pass, 33 don't.
 */
function statusFields({ descricao, cor_hexa }: StatusForm): StatusForm {
  const name = String(descricao ?? '').trim();
  if (!name || name.length > 32) {
    throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe um nome de até 32 caracteres para o status.');
  }
  // Takes six hex digits in either case; a short form such as #fff is refused.
  if (!/^#[0-9a-f]{6}$/i.test(cor_hexa)) throw new Refusal(400, 'DADOS_INVALIDOS', 'Escolha a cor do status.');
  return { descricao: name, cor_hexa };
}

function demandOwnStatus(company: Records, id: string): void {
  if (company.get(statusPedidos, id).tipo === 'custom') return;
  throw new Refusal(409, 'STATUS_DO_SISTEMA', 'Os status do sistema não podem ser alterados.');
}

/**
 * The position here becomes the first ordem, from 1 for 'novo' to 6 for 'cancelado'. The codes
 * 'novo', 'producao', 'finalizado' and 'cancelado' are looked up by name in the code that writes
 * pedidos.
 */
const builtInStatuses: [codigo: CodigoStatusPedido, descricao: string, cor_hexa: string][] = [
  ['novo', 'Novo', '#3b82f6'],
  ['orcamento', 'Orçamento', '#f59e0b'],
  ['aprovado', 'Aprovado', '#10b981'],
  ['producao', 'Produção', '#8b5cf6'],
  ['finalizado', 'Finalizado', '#64748b'],
  ['cancelado', 'Cancelado', '#ef4444'],
];
