/*
 * Stores opening hours for the market and the bar, one record per company and weekday. The market
 * closes earlier on Sundays, and the bar's Monday record keeps its hours but is marked closed.
 */
import { demoId } from '../../demo/demo-id.ts';
import { bar, mercado } from '../../demo/empresas.ts';
import type { Store } from '../../frame/store.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { diasDaSemana, horariosFuncionamento } from '../records/horarios-funcionamento.ts';

export function fillHorariosFuncionamento(store: Store): void {
  for (const dia_semana of diasDaSemana) {
    const sunday = dia_semana === 'domingo';
    const week = [
      { companyId: mercado, abertura: '07:00', fechamento: sunday ? '13:00' : '20:00', fechado: false },
      { companyId: bar, abertura: '17:00', fechamento: '23:59', fechado: dia_semana === 'segunda' },
    ];
    for (const { companyId, ...hours } of week) {
      // Company and weekday together make the id, so no two records of this loop share one.
      const id = demoId('horario', `${companyId} ${dia_semana}`);
      store.company(companyId).insert(horariosFuncionamento, { id, usuario_id: demoOwner, dia_semana, ...hours });
    }
  }
}
