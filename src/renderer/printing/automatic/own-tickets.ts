const printed = new Set<string>();
const listeners = new Set<(destino: unknown) => void>();

/** A ticket came out at this station. The print log may not hear of it, and its reservation lapses. */
export function tellOwnTicket({ chave_grupo, destino }: { chave_grupo: string; destino?: unknown }): void {
  printed.add(chave_grupo);
  for (const listener of listeners) listener(destino);
}

/** Since this start. */
export function isOwnTicket(chaveGrupo: string): boolean {
  return printed.has(chaveGrupo);
}

/** For whoever waits until a printer is back. Answers the function that ends it. */
export function onOwnTicket(listener: (destino: unknown) => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}
