import type { Records } from '../../frame/records.ts';
import type { Colaborador } from '../records/colaboradores.ts';
import { payEverything } from './pay-everything.ts';

/** A year of commissions, paid each week: what was sold since the last time is open. */
export function payWeekly(company: Records, member: Colaborador): void {
  for (let week = 52; week > 0; week--) {
    payEverything(company, member, new Date(Date.now() - (week - 0.5) * WEEK));
  }
}

const WEEK = 7 * 24 * 60 * 60 * 1000;
