import { instantOf } from './time-order.ts';

/** A row of `pagamento_status`: each change of a payment's status leaves one. */
interface StatusRow {
  pagamento_id?: unknown;
  status?: unknown;
  criado_em?: unknown;
}

/** The latest status row of each payment, by the payment's id as text. */
export function latestStatusByPagamento<Row extends StatusRow>(rows: readonly Row[]): Map<string, Row> {
  const latest = new Map<string, { row: Row; time: number }>();
  for (const row of rows) {
    if (!row.pagamento_id) continue;
    const id = String(row.pagamento_id);
    const time = instantOf(row.criado_em);
    const known = latest.get(id);
    if (!known || time >= known.time) latest.set(id, { row, time });
  }
  return new Map(Array.from(latest, ([id, { row }]) => [id, row]));
}
