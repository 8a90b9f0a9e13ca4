/*
 * Works out what a stay owes and shapes stays and their lines for display. A line belongs to the
 * account through estadia_id and is billed once it has a venda_id; the sums rest on that split.
 * stayAccount sets the deposits against the unbilled lines, and stayReader builds on it, adding
 * room, guest and sale.
 */
import { roundCentavos } from '../../src/renderer/data/money.ts';
import { clientes } from '../customers/records/clientes.ts';
import type { Records } from '../frame/records.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { vendas } from '../sales/records/vendas.ts';
import { usedDeposits } from './deposits.ts';
import { type Estadia, type ItemEstadia, itensEstadia } from './records/estadias.ts';
import { quartos } from './records/quartos.ts';

type Now = Pick<LoggedInCall, 'company' | 'now'>;

/** What no standing sale has charged. A closed stay has such lines once a sale of it is cancelled. */
export function openLines(company: Records, { id, status }: Estadia): ItemEstadia[] {
  // A cancelled stay owes nothing, even if lines are still noted on it.
  if (status === 'cancelada') return [];
  // A data folder may hold closed stays whose lines name no sale: these are paid.
  return linesOf(company, id, null).filter(({ venda_id }) => status === 'aberta' || venda_id === null);
}

/** The months that a guest has paid are gone from the account. */
export function shownLines(company: Records, { id, venda_id }: Estadia): ItemEstadia[] {
  return [...(venda_id ? linesOf(company, id, venda_id) : []), ...linesOf(company, id, null)];
}

/**
 * With null it gives the lines that no sale has taken, with an id those of that one sale.
 */
function linesOf(company: Records, estadia_id: string, venda_id: string | null): ItemEstadia[] {
  return company.list(itensEstadia, { where: { estadia_id, venda_id } });
}

/**
 * Rounded line by line, since a quantity can be a fraction: 0.335 of 990 is 331.65 and counts as
 * 332. Sums add these whole amounts, so they match the lines shown.
 */
export function lineCentavos({ quantidade, valor_unitario_centavos }: ItemEstadia): number {
  return roundCentavos(quantidade * valor_unitario_centavos);
}

/** What is still to be received for a stay, and which deposits pay a part of it. */
export function stayAccount(call: Now, estadia: Estadia) {
  // Handed to usedDeposits as a function, so that it can total any stay by the same rule as this
  // one.
  const grossOf = (stay: Estadia) => sumOf(openLines(call.company, stay));
  const grossCentavos = grossOf(estadia);
  const deposits = usedDeposits(call, estadia, grossOf);
  // Starts at the gross sum and takes off each deposit: 30000 with deposits of 10000 and 5000
  // leaves 15000.
  const openCentavos = deposits.reduce((left, { valor_centavos }) => left - valor_centavos, grossCentavos);
  return { grossCentavos, deposits, openCentavos };
}

function sumOf(lines: readonly ItemEstadia[]): number {
  return lines.reduce((sum, line) => sum + lineCentavos(line), 0);
}

/**
 * Gives a function that reads one stay, ready to be mapped over a list with the same call.
 */
export function stayReader(call: Now) {
  const { company } = call;
  return (estadia: Estadia) => {
    const { id, status, tipo, cliente_id, checkin_previsto, checkout_previsto, observacoes, data_fechamento } = estadia;
    const { openCentavos } = stayAccount(call, estadia);
    const isOpen = status === 'aberta';
    // A stay that isn't open can still have lines to charge, as after its sale was cancelled. It
    // then gets a_cobrar_centavos, net of deposits, while total_centavos stays the full sum of its
    // lines.
    const isOwing = !isOpen && openLines(company, estadia).length > 0;
    // Without a sale this is null or undefined, and spreading that adds no keys: the sale's fields
    // are then absent, not null.
    const venda = estadia.venda_id && company.find(vendas, estadia.venda_id);
    return {
      ...{ id, status, tipo, cliente_id, checkin_previsto, checkout_previsto, observacoes },
      ...roomOf(company, estadia.quarto_id),
      ...guestOf(company, estadia),
      total_centavos: isOpen ? openCentavos : sumOf(shownLines(company, estadia)),
      ...(isOwing && { a_cobrar_centavos: openCentavos }),
      ...(venda && { numero_venda: venda.numero_venda, venda_status: venda.status }),
      ...(data_fechamento && { data_fechamento }),
    };
  };
}

/**
 * A line without a product, such as the lodging itself, has no produto_id key at all.
 */
export function lineReader(line: ItemEstadia) {
  const { id, produto_id, descricao, quantidade, valor_unitario_centavos } = line;
  return {
    id,
    ...(produto_id && { produto_id }),
    ...{ descricao, quantidade, valor_unitario_centavos },
    total_centavos: lineCentavos(line),
  };
}

/** Also of a room that was deleted since. */
export function roomOf(company: Records, quarto_id: string) {
  const quarto = company.find(quartos, quarto_id);
  return { quarto_id, quarto_numero: quarto?.numero ?? '', quarto_nome: quarto?.nome ?? null };
}

export function guestOf(company: Records, guest: Partial<Pick<Estadia, 'cliente_id' | 'cliente_nome'>>) {
  // The customer's record goes before the name noted on the stay, so a corrected name shows on old
  // stays too. With neither, the name is null.
  const cliente = guest.cliente_id ? company.find(clientes, guest.cliente_id) : undefined;
  return { cliente_nome: cliente?.nome ?? guest.cliente_nome ?? null, cliente_telefone: cliente?.telefone ?? null };
}
