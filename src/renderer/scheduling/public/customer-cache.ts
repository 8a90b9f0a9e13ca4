/** Who booked last in this browser, kept for each company. */
export interface CachedCustomer {
  nome: string;
  whatsapp: string;
}

export function readCustomerCache(slug: string): CachedCustomer {
  try {
    const stored: unknown = JSON.parse(localStorage.getItem(keyOf(slug)) ?? '{}');
    const { nome, whatsapp } = (stored ?? {}) as Record<string, unknown>;
    return { nome: textOf(nome), whatsapp: textOf(whatsapp) };
  } catch {
    return { nome: '', whatsapp: '' };
  }
}

export function writeCustomerCache(slug: string, { nome, whatsapp }: CachedCustomer): void {
  try {
    localStorage.setItem(keyOf(slug), JSON.stringify({ nome, whatsapp }));
  } catch {
    // A browser that keeps nothing lets the customer type it again.
  }
}

function keyOf(slug: string): string {
  return `agendamento_publico_cliente_cache:${slug || 'default'}`;
}

function textOf(value: unknown): string {
  return typeof value === 'string' ? value : '';
}
