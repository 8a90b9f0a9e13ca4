/*
 * Turns stored pedidos into answers by adding their column, the status of their quote and order,
 * and the names of customer and staff. The outer function prepares what is shared, and the
 * function it returns is then called for each pedido.
 */
import { clientes } from '../customers/records/clientes.ts';
import type { Records } from '../frame/records.ts';
import { staffNames } from '../staff/staff-names.ts';
import { pedidoStatuses } from './pedido-status.ts';
import { orcamentos } from './records/orcamentos.ts';
import { ordensServico } from './records/ordens-servico.ts';
import type { Pedido } from './records/pedidos.ts';

/** Reads pedidos as they are answered: with where their quote and their service order stand. */
export function pedidoReader(everything: Records, company: Records) {
  // Read once per reader, so answering many pedidos doesn't list the columns again. Columns
  // changed later show only in a new reader.
  const statuses = new Map(pedidoStatuses(company).map((status) => [status.id, status]));
  const nameOf = staffNames(everything);
  return ({ cliente_nome, cliente_telefone, ...pedido }: Pedido) => {
    const { cliente_id, colaborador_id, orcamento_id, os_id } = pedido;
    // The current customer record goes first. If it isn't found, the name stored on the pedido
    // still answers, while phone and email become null.
    const cliente = company.find(clientes, cliente_id);
    const status = statuses.get(pedido.status_id);
    return {
      ...pedido,
      status: status?.descricao ?? null,
      status_descricao: status?.descricao ?? null,
      status_codigo: status?.codigo ?? null,
      orcamento_status: (orcamento_id && company.find(orcamentos, orcamento_id)?.status) || null,
      os_status: (os_id && company.find(ordensServico, os_id)?.status) || null,
      cliente: {
        id: cliente_id,
        nome: cliente?.nome ?? cliente_nome,
        telefone: cliente?.telefone ?? null,
        email: cliente?.email ?? null,
      },
      colaborador: colaborador_id && { id: colaborador_id, nome: nameOf(colaborador_id) },
    };
  };
}
