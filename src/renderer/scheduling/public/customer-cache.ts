import { keepText, readKeptRecord } from '../../data/browser-memory.ts';

/** Who booked last in this browser, kept for each company. */
export interface CachedCustomer {
  nome: string;
  whatsapp: string;
}

export function readCustomerCache(slug: string): CachedCustomer {
  const { nome, whatsapp } = (readKeptRecord('localStorage', keyOf(slug)) ?? {}) as Record<string, unknown>;
  return { nome: textOf(nome), whatsapp: textOf(whatsapp) };
}

export function writeCustomerCache(slug: string, { nome, whatsapp }: CachedCustomer): void {
  keepText('localStorage', keyOf(slug), JSON.stringify({ nome, whatsapp }));
}

function keyOf(slug: string): string {
  return `agendamento_publico_cliente_cache:${slug || 'default'}`;
}

function textOf(value: unknown): string {
  return typeof value === 'string' ? value : '';
}
