const requests = new EventTarget();

/** For a user who doesn't want to wait for the next reconnection. */
export function reconnectNow(): void {
  requests.dispatchEvent(new Event('now'));
}

/** Answers the function that ends it. */
export function onReconnectNow(listener: () => void): () => void {
  requests.addEventListener('now', listener);
  return () => requests.removeEventListener('now', listener);
}
