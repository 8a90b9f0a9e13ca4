/*
 * Links a demonstration company to iFood and gives it a shop with weekly shifts and one planned
 * pause.
 */
import { addDays, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { demoId } from '../../demo/demo-id.ts';
import { WEEKDAYS } from '../ifood.ts';
import { integracoesIfood, lojasIfood } from '../records/integracoes-ifood.ts';

/** Closed on Mondays, open until two on Fridays and Saturdays, with a pause planned for tomorrow. */
export function linkIfood({ company, companyId }: DemoCompany): void {
  // Tomorrow by São Paulo's calendar, whatever the server's time zone: 15:00 there is stored as
  // 18:00 UTC.
  const tomorrowAt = (time: string) => new Date(`${addDays(todaySaoPaulo(), 1)}T${time}-03:00`).toISOString();
  company.insert(integracoesIfood, { user_code: null, conectado: true });
  // Shifts have a length in minutes instead of an end: 900 from 11:00 runs to 02:00 the next day,
  // 720 to 23:00.
  company.insert(lojasIfood, {
    id: demoId('loja-ifood', companyId),
    turnos: WEEKDAYS.filter((day) => day !== 'MONDAY').map((dayOfWeek) => ({
      dayOfWeek,
      start: '11:00:00',
      duration: (['FRIDAY', 'SATURDAY'].includes(dayOfWeek) ? 15 : 12) * 60,
    })),
    pausas: [
      {
        id: demoId('pausa-ifood', companyId),
        description: 'Manutenção da coifa',
        start: tomorrowAt('15:00'),
        end: tomorrowAt('17:00'),
      },
    ],
  });
}
