import { mayHaveBeenTaken } from './api-error.ts';

/**
 * For what can be done to a record only once, such as cancelling it. After a refusal `readStanding` looks at the record: an
 * earlier try may have got through without its answer. True stands for done, a text tells what became of the record instead.
 */
export async function unlessAlreadyDone<Answer>(
  write: () => Promise<Answer>,
  readStanding: () => Promise<boolean | string>,
): Promise<Answer | undefined> {
  try {
    return await write();
  } catch (refusal) {
    const standing = !mayHaveBeenTaken(refusal) && (await readStanding().catch(() => false));
    if (standing === true) return undefined;
    throw standing ? new Error(standing) : refusal;
  }
}
