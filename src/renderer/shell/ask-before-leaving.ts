/** While the work runs, closing or reloading the page asks first, also after its screen was left. */
export async function askBeforeLeaving<Answer>(work: () => Promise<Answer>): Promise<Answer> {
  const ask = (event: BeforeUnloadEvent) => event.preventDefault();
  window.addEventListener('beforeunload', ask);
  try {
    return await work();
  } finally {
    window.removeEventListener('beforeunload', ask);
  }
}
