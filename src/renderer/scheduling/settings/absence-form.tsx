import { useQuery } from '@tanstack/react-query';
import { useForm } from '../../shell/form/use-form.ts';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { colaboradoresQuery } from '../../staff/colaboradores.ts';
import { ausenciasQuery, criarAusencia } from '../ausencias.ts';
import { ABSENCE_TYPES, checkAbsence, NEW_ABSENCE } from './day-off-form.ts';
import { NewDayOff } from './new-day-off.tsx';

export function AbsenceForm({ onClose }: { onClose: () => void }) {
  const staff = useQuery(colaboradoresQuery());
  const form = useForm({ initial: NEW_ABSENCE, check: checkAbsence });
  const { values, errors, text, field } = form;

  return (
    <NewDayOff
      title="Nova Ausência"
      subtitle="Cadastre uma nova ausência"
      form={form}
      create={criarAusencia}
      success="Ausência criada com sucesso"
      fallback="Não foi possível criar a ausência."
      queryKey={ausenciasQuery().queryKey}
      onClose={onClose}
    >
      <FailedReadNotice query={staff}>Não foi possível carregar os colaboradores.</FailedReadNotice>
      <Field label="Tipo de Ausência">
        <Select options={ABSENCE_TYPES} {...field('tipo')} />
      </Field>
      <Field label="Colaborador" required error={errors.colaborador_id}>
        <Select
          placeholder="Selecione um colaborador"
          options={(staff.data ?? []).map(({ id, nome }) => ({ value: id, label: nome }))}
          {...field('colaborador_id')}
        />
      </Field>
      {values.tipo === 'ferias' ? (
        <div className="grid grid-cols-2 gap-3">
          <Field label="Data de Início" required error={errors.data_inicio}>
            <DateField {...field('data_inicio')} />
          </Field>
          <Field label="Data de Término" required error={errors.data_termino}>
            <DateField {...field('data_termino')} />
          </Field>
        </div>
      ) : (
        <Field label="Data" required error={errors.data}>
          <DateField {...field('data')} />
        </Field>
      )}
      {values.tipo === 'temporaria' && (
        <div className="grid grid-cols-2 gap-3">
          <Field label="Horário de Início" required error={errors.horario_inicio}>
            <TextField type="time" {...text('horario_inicio')} />
          </Field>
          <Field label="Horário de Término" required error={errors.horario_termino}>
            <TextField type="time" {...text('horario_termino')} />
          </Field>
        </div>
      )}
      <Field label="Motivo">
        <TextArea rows={3} placeholder="Descreva o motivo da ausência (opcional)" {...text('motivo')} />
      </Field>
    </NewDayOff>
  );
}
