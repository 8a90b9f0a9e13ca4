import type { NewRecord } from '../frame/record-kind.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { type Cliente, clientes } from './records/clientes.ts';
import { type MovimentoCredito, movimentosCredito } from './records/movimentos-credito.ts';

/** Who moves it: someone of the company, or the customer in the delivery storefront. */
interface Mover {
  ownerId: string;
  author: { colaborador_id?: string };
}

/** Loads, pays out or spends a customer's store credit, and notes it. What was spent without a connection may be too much. */
export function moveCredit(
  company: Records,
  { ownerId, author }: Mover,
  move: Omit<NewRecord<MovimentoCredito>, 'usuario_id' | 'colaborador_id'>,
  { madeOffline = false } = {},
): Cliente {
  const { id, saldo_credito_centavos } = company.get(clientes, move.cliente_id);
  const change = move.tipo === 'recarga' ? move.valor_centavos : -move.valor_centavos;
  if (change < 0 && saldo_credito_centavos + change < 0 && !madeOffline) {
    throw new Refusal(409, 'CREDITO_INSUFICIENTE', 'O crédito do cliente não cobre este valor.');
  }
  company.insert(movimentosCredito, {
    ...move,
    usuario_id: ownerId,
    colaborador_id: author.colaborador_id ?? null,
  });
  return company.update(clientes, id, {
    saldo_credito_centavos: saldo_credito_centavos + change,
    // Somebody may have deleted the customer without knowing of this money: whoever has credit is in the list.
    ...(change > 0 && { excluido: false }),
  });
}

/** For a sale or an order that came to nothing: the credit is there again, as if it or a part of it had never been spent. */
export function returnSpentCredit(company: Records, spent: MovimentoCredito, centavos = spent.valor_centavos): void {
  const { id, saldo_credito_centavos } = company.get(clientes, spent.cliente_id);
  company.update(clientes, id, { saldo_credito_centavos: saldo_credito_centavos + centavos });
  const valor_centavos = spent.valor_centavos - centavos;
  if (valor_centavos > 0) company.update(movimentosCredito, spent.id, { valor_centavos });
  else company.remove(movimentosCredito, spent.id);
}
