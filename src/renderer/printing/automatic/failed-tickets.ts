const listeners = new Set<() => void>();

/** A kitchen ticket of this station didn't come out. */
export function tellFailedTicket(): void {
  for (const listener of listeners) listener();
}

/** For whoever prints it later. Answers the function that ends it. */
export function onFailedTicket(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}
