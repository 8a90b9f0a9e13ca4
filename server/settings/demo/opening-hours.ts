import type { DemoCompany } from '../../demo/business.ts';
import { demoId } from '../../demo/demo-id.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { diasDaSemana, type HorarioFuncionamento, horariosFuncionamento } from '../records/horarios-funcionamento.ts';

type Hours = Pick<HorarioFuncionamento, 'abertura' | 'fechamento'> & { fechado?: boolean };

/** The share of a business that opens at the usual hours on all days but the named ones. */
export function openingHours(
  usual: Hours,
  except: Partial<Record<HorarioFuncionamento['dia_semana'], Partial<Hours>>> = {},
) {
  return ({ company, companyId }: DemoCompany): void => {
    for (const dia_semana of diasDaSemana) {
      const id = demoId('horario', `${companyId} ${dia_semana}`);
      const hours = { fechado: false, ...usual, ...except[dia_semana] };
      company.insert(horariosFuncionamento, { id, usuario_id: demoOwner, dia_semana, ...hours });
    }
  };
}
