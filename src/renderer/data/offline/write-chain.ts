let lastWrite: Promise<unknown> = Promise.resolve();

/**
 * Runs a write of several steps after all earlier ones, so that none starts from rows that another is about to change.
 * A write that waits for another one inside itself would wait for ever.
 */
export function writeInTurn<Answer>(write: () => Answer | Promise<Answer>): Promise<Answer> {
  const answer = lastWrite.then(write);
  lastWrite = answer.catch(() => undefined);
  return answer;
}
