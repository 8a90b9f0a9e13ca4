/** The store as iFood knows it. These records keep iFood's own field names. */
export interface LojaIfood {
  id?: string;
  name?: string;
  corporateName?: string;
  mainCategory?: string;
  phoneNumber?: string;
  address?: { streetName?: string; streetNumber?: string; city?: string };
  operations?: { salesChannels?: { enabled?: boolean }[] }[];
}

export interface StatusLojaIfood {
  /** Such as "DELIVERY". */
  operation?: string;
  available?: boolean;
  validations?: { state?: string; message?: { title?: string; description?: string } }[];
}

/** A time in which the store takes no orders, from `start` to `end` in ISO. */
export interface NovaPausaIfood {
  description: string;
  start: string;
  end: string;
}

export interface PausaIfood extends Partial<NovaPausaIfood> {
  id?: string;
}

/** One opening period: from `start` (HH:MM:SS) for `duration` minutes, which may run past midnight. */
export interface TurnoIfood {
  dayOfWeek: IfoodWeekday;
  start: string;
  duration: number;
}

export type IfoodWeekday = (typeof IFOOD_WEEKDAYS)[number]['key'];

export const IFOOD_WEEKDAYS = [
  { key: 'MONDAY', label: 'Segunda' },
  { key: 'TUESDAY', label: 'Terça' },
  { key: 'WEDNESDAY', label: 'Quarta' },
  { key: 'THURSDAY', label: 'Quinta' },
  { key: 'FRIDAY', label: 'Sexta' },
  { key: 'SATURDAY', label: 'Sábado' },
  { key: 'SUNDAY', label: 'Domingo' },
] as const;
