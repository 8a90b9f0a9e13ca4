import type { QueryKey, UseQueryOptions } from '@tanstack/react-query';
import type { LucideIcon } from 'lucide-react';
import type { FormErrors } from '../../../shell/form/use-form.ts';

/** What sets one of a customer's lists apart: addresses, dependants or vehicles. `Values` is an entry without its id. */
export interface ListKind<Values> {
  /** As in "Novo endereço". */
  noun: string;
  Icon: LucideIcon;
  texts: { heading: string; loading: string; formSubtitle: string };
  query: (clienteId: string) => UseQueryOptions<Entry<Values>[], Error, Entry<Values>[], string[]>;
  /** What else a change makes stale. */
  alsoStale?: QueryKey;
  create: (clienteId: string, values: Values) => Promise<unknown>;
  update: (clienteId: string, id: string, values: Values) => Promise<unknown>;
  remove: (clienteId: string, id: string) => Promise<unknown>;
  /** What the form starts with, and sends back. */
  valuesOf: (entry?: Entry<Values>) => Values;
  errorsOf: (values: Values) => FormErrors<Values>;
  /** What becomes of another pending entry when this one is saved. */
  beside?: (other: Entry<Values>, saved: Values) => Entry<Values>;
  cardOf: (values: Values) => EntryCard;
}

export type Entry<Values> = Values & { id: string };

export interface EntryCard {
  title: string;
  badge: string;
  /** Empty ones are not shown. */
  lines: string[];
}

export function joinFilled(separator: string, parts: (string | false | null | undefined)[]): string {
  return parts.filter(Boolean).join(separator);
}
