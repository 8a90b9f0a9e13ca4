import type { HorarioFuncionamento } from '../../../data/company/horarios-funcionamento-record.ts';
import { localDay } from '../../../data/days.ts';
import { storeWeekdays } from '../menu/store-hours.ts';

const OFFERED_DAYS = 4;
const USUAL_MINUTES = 120;

export interface DeliverySlotDay {
  /** yyyy-mm-dd */
  key: string;
  /** "26" */
  labelNumero: string;
  /** "Hoje", "Amanhã" or "Sábado". */
  labelDia: string;
  /** Its midnight. */
  data: Date;
  /** When its windows start, on the device's clock: yyyy-mm-ddTHH:MM. */
  slots: string[];
}

export interface DeliverySlots {
  /** The next ones with a window left. */
  dias: DeliverySlotDay[];
  /** How long a window lasts, in minutes. */
  duracao: number;
}

/**
 * The windows in which the store can deliver this week. They start at every hour, whatever their length. `waitMinutes` is how long
 * an order takes that is placed now: none ends before that.
 */
export function buildDeliverySlots(
  hours: readonly HorarioFuncionamento[],
  minutes = USUAL_MINUTES,
  now: Date = new Date(),
  waitMinutes = 0,
): DeliverySlots {
  const duracao = windowMinutes(minutes);
  const soonest = plusMinutes(now, waitMinutes);
  const isInTime = (start: Date) => start > now && plusMinutes(start, duracao) >= soonest;
  const dias = [0, 1, 2, 3, 4, 5, 6]
    .map((offset) => {
      const data = dayAfter(now, offset);
      const slots = windowStarts(hours, data, duracao).filter(isInTime);
      const labelDia = slotDayLabel(data, offset);
      return { key: localDay(data), labelNumero: String(data.getDate()), labelDia, data, slots: slots.map(slotValue) };
    })
    .filter(({ slots }) => slots.length > 0);
  return { dias: dias.slice(0, OFFERED_DAYS), duracao };
}

function windowMinutes(minutes = USUAL_MINUTES): number {
  return Math.max(1, Math.ceil((minutes || USUAL_MINUTES) / 60)) * 60;
}

/** A store may close after midnight. */
function openingOn(hours: readonly HorarioFuncionamento[], day: Date): { opening: Date; closing: Date } | undefined {
  const entry = hours.find(({ dia_semana }) => dia_semana === storeWeekdays[day.getDay()]?.chave);
  if (!entry?.abertura || !entry.fechamento || entry.fechado) return;
  const [opening, closing] = [timeOn(day, entry.abertura), timeOn(day, entry.fechamento)];
  if (closing < opening) closing.setDate(closing.getDate() + 1);
  return { opening, closing };
}

/** Those that start on this day. */
function windowStarts(hours: readonly HorarioFuncionamento[], day: Date, duration: number): Date[] {
  const open = openingOn(hours, day);
  if (!open) return [];
  const { opening, closing } = open;
  const midnight = dayAfter(day, 1);

  const starts: Date[] = [];
  for (let start = opening; start < midnight && plusMinutes(start, duration) <= closing; ) {
    starts.push(start);
    start = plusMinutes(start, 60);
  }
  return starts;
}

/** "Amanhã, 08:00 - 10:00"; empty while the store offers no window. */
export function nextDeliverySlotLabel(
  hours: readonly HorarioFuncionamento[],
  minutes?: number,
  waitMinutes?: number,
): string {
  const now = new Date();
  const { dias, duracao } = buildDeliverySlots(hours, minutes, now, waitMinutes);
  const next = dias[0]?.slots[0];
  return next ? formatSlotWithDay(new Date(next), duracao, now) : '';
}

export function formatSlotWithDay(start: Date, minutes: number, now: Date = new Date()): string {
  const offset = Math.round((dayAfter(start, 0).getTime() - dayAfter(now, 0).getTime()) / 86_400_000);
  return `${slotDayLabel(start, offset)}, ${formatSlotRange(start, minutes)}`;
}

/** "08:00 - 10:00" */
export function formatSlotRange(start: Date, minutes: number): string {
  return [start, plusMinutes(start, minutes)].map(timeOfDay).join(' - ');
}

export function slotDayLabel(date: Date, offset: number): string {
  if (offset === 0) return 'Hoje';
  if (offset === 1) return 'Amanhã';
  return storeWeekdays[date.getDay()]?.nome ?? '';
}

function slotValue(start: Date): string {
  return `${localDay(start)}T${timeOfDay(start)}`;
}

function timeOfDay(date: Date): string {
  return [date.getHours(), date.getMinutes()].map((part) => String(part).padStart(2, '0')).join(':');
}

/** 08:00 or 08:00:00 on a day. */
function timeOn(day: Date, time: string): Date {
  const [hours, minutes] = time.split(':').map((part) => Number(part) || 0);
  return new Date(day.getFullYear(), day.getMonth(), day.getDate(), hours, minutes);
}

function dayAfter(date: Date, days: number): Date {
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days);
}

function plusMinutes(date: Date, minutes: number): Date {
  return new Date(date.getTime() + minutes * 60_000);
}
