/** Fails when the answer takes longer. What was asked goes on, but nobody waits for it. */
export function withinTime<Answer>(
  answer: Promise<Answer>,
  limitMs: number,
  failure = 'O servidor demorou a responder.',
): Promise<Answer> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error(failure)), limitMs);
    answer.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}
