/** While the work runs, closing or reloading the page asks first, also after its screen was left. */
export async function askBeforeLeaving<Answer>(work: () => Promise<Answer>): Promise<Answer> {
  // A listener of its own, as several may run at once.
  const ask = (event: BeforeUnloadEvent) => askToStay(event);
  window.addEventListener('beforeunload', ask);
  try {
    return await work();
  } finally {
    window.removeEventListener('beforeunload', ask);
  }
}

/** Lets the browser ask before the page goes. Until Chrome 119 it doesn't where only the event's default is prevented. */
export function askToStay(event: BeforeUnloadEvent): void {
  event.returnValue = true;
}
