/*
 * Lists a company's notices for the caller and stores which of them that caller has read or
 * cleared. The state hangs on the notice's id: a record in avisosVistos means read, and limpo on
 * it means cleared. Clearing touches existing records only, so it leaves unread notices alone.
 */
import type { Caller } from '../../frame/caller.ts';
import type { Records } from '../../frame/records.ts';
import type { Resource } from '../../frame/resource.ts';
import { noticesOf } from '../notices.ts';
import { avisosVistos } from '../records/avisos-vistos.ts';

/** Notices follow from the company's records; only what each user has seen of them is stored. */
export const avisosResource: Resource = ({ routes }) => {
  routes.get('/avisos', ({ company, caller, now }) => {
    // An old notice is shown only until it is read. A current one stays, marked as read, until it
    // is cleared.
    const seen = new Map(seenBy(caller, company).map((visto) => [visto.aviso_id, visto]));
    return noticesOf(company, new Date(now))
      .filter(({ id, isOld }) => (isOld ? !seen.has(id) : !seen.get(id)?.limpo))
      .map(({ isOld, ...aviso }) => ({ ...aviso, lido: seen.has(aviso.id) }));
  });

  routes.patch('/avisos/:id/lido', ({ company, caller, params }) => markRead(caller, company, [params.id]));

  routes
    .withBody<{ ids: string[] }>()
    .patch('/avisos/lidos', ({ company, caller, body }) => markRead(caller, company, body.ids));

  routes.delete('/avisos/lidas', ({ company, caller }) => {
    for (const { id } of seenBy(caller, company)) company.update(avisosVistos, id, { limpo: true });
  });
};

/**
 * Ids seen before this call are skipped, so that marking again neither adds a second record nor
 * brings back a cleared notice.
 */
function markRead(caller: Caller, company: Records, ids: string[]): void {
  const seen = new Set(seenBy(caller, company).map(({ aviso_id }) => aviso_id));
  for (const aviso_id of ids) {
    if (!seen.has(aviso_id)) company.insert(avisosVistos, { conta_id: caller.account.id, aviso_id, limpo: false });
  }
}

function seenBy({ account }: Caller, company: Records) {
  return company.list(avisosVistos, { where: { conta_id: account.id } });
}
