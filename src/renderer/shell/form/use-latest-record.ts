import { isAxiosError } from 'axios';
import { useState } from 'react';
import { createRetryIds } from './retry-ids.ts';

/** What tells the server of which state of the record an edit was made. The `offline_id` is the same in every try. */
export interface EditMarks {
  atualizado_em?: string | undefined;
  offline_id?: string;
}

/**
 * The record that a form edits, as it was read last. The server refuses an edit of an older state than the stored one: the
 * record is read again then, so that a form which follows it shows what others changed, and the user saves once more.
 */
export function useLatestRecord<Stored extends { atualizado_em?: string } | null>(
  opened: Stored,
  read: () => Promise<Stored>,
) {
  const [record, setRecord] = useState(opened);
  const [retryIds] = useState(createRetryIds);

  async function saveOver<Body extends object, Answer>(
    body: Body,
    send: (body: Body & EditMarks) => Promise<Answer>,
  ): Promise<Answer> {
    try {
      return await send(retryIds.forTry('')({ ...body, atualizado_em: record?.atualizado_em }));
    } catch (error) {
      if (isOutdatedEdit(error)) setRecord(await read());
      throw error;
    }
  }

  return { record, saveOver };
}

function isOutdatedEdit(error: unknown): boolean {
  return isAxiosError<{ erro?: string }>(error) && error.response?.data?.erro === 'EDICAO_DESATUALIZADA';
}
