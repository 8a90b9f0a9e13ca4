import { demandTexts } from './demand-texts.ts';
import { recordKind, type StoredRecord } from './record-kind.ts';
import type { LoggedInCall, OfflineMarks, Routes } from './resource.ts';
import { routesOf } from './routes.ts';

/**
 * A station sends a change again when it got no answer, though the change may have been made. It comes under the same
 * `offline_id` then, and gets the answer of the first time.
 */
export function answeringOnce(routes: Routes<LoggedInCall>): Routes<LoggedInCall> {
  const marked = routes.withBody<OfflineMarks>();
  return routesOf({
    ...marked,
    post: (path, handler) => marked.post(path, (call) => once(call, call.body.offline_id, () => handler(call))),
  });
}

/** The same for a part of a call that has an `offline_id` of its own, such as a line of an order. */
export function once<T>(call: Pick<LoggedInCall, 'company'>, offline_id: string | undefined, change: () => T): T {
  if (!offline_id) return change();
  demandTexts({ offline_id }, { offline_id: 200 });
  const { company } = call;
  const known = company.first(respostas, { where: { offline_id } });
  if (known) return known.resposta as T;

  const resposta = change();
  company.insert(respostas, { offline_id, resposta });
  return resposta;
}

/** When a change was made: one that was made without a connection tells it. */
export function timeOfChange({ criado_em_offline }: OfflineMarks): string {
  const now = new Date();
  const made = new Date(criado_em_offline ?? now);
  return (made < now ? made : now).toISOString();
}

/** Who made a change without a connection. The name leaves the body, which some handlers store as it comes. */
export function takeAuthor(body: OfflineMarks): string | undefined {
  const { criado_por_offline } = body;
  delete body.criado_por_offline;
  return criado_por_offline;
}

interface Resposta extends StoredRecord {
  offline_id: string;
  resposta: unknown;
}

const respostas = recordKind<Resposta>('respostas_offline', { indexes: ['offline_id'] });
