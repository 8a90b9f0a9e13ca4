import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Badge } from '../../shell/ui/badge.tsx';
import type { AusenciaColaborador } from '../ausencia-record.ts';
import { ausenciasQuery, excluirAusencia } from '../ausencias.ts';
import { AbsenceForm } from './absence-form.tsx';
import { ABSENCE_TYPES, dayOffText } from './day-off-form.ts';
import { DaysOffList } from './days-off-list.tsx';

export function AbsencesTab() {
  const [isAdding, setAdding] = useState(false);
  const query = useQuery(ausenciasQuery());
  return (
    <>
      <DaysOffList
        title="Ausências"
        description="Configure períodos em que não é possível agendar (folgas, férias, almoço, médico)."
        newText="Nova Ausência"
        onNew={() => setAdding(true)}
        query={query}
        queryKey={ausenciasQuery().queryKey}
        loadingText="Carregando ausências..."
        emptyText="Nenhuma ausência cadastrada"
        deletion={{
          title: 'Excluir Ausência',
          question: 'Tem certeza que deseja excluir esta ausência? Esta ação não pode ser desfeita.',
          success: 'Ausência excluída com sucesso',
          fallback: 'Não foi possível excluir a ausência.',
          remove: excluirAusencia,
        }}
      >
        {(ausencia) => <Absence ausencia={ausencia} />}
      </DaysOffList>
      {isAdding && <AbsenceForm onClose={() => setAdding(false)} />}
    </>
  );
}

function Absence({ ausencia }: { ausencia: AusenciaColaborador }) {
  const { tipo, colaborador_nome, motivo, data, horario_inicio, horario_termino, data_inicio, data_termino } = ausencia;
  const label = ABSENCE_TYPES.find(({ value }) => value === tipo)?.label ?? tipo;
  return (
    <>
      <p className="flex flex-wrap items-center gap-x-2 gap-y-1">
        <span className="text-base font-medium">{colaborador_nome || 'Colaborador não encontrado'}</span>
        <Badge tone="accent">{label}</Badge>
      </p>
      <p className="text-ink-muted">
        {tipo === 'ferias'
          ? `De: ${dayOffText(data_inicio)} até ${dayOffText(data_termino)}`
          : `Data: ${dayOffText(data)}`}
      </p>
      {tipo === 'temporaria' && horario_inicio && horario_termino && (
        <p className="text-ink-muted">
          Horário: {horario_inicio} - {horario_termino}
        </p>
      )}
      {motivo && <p className="text-ink-muted">Motivo: {motivo}</p>}
    </>
  );
}
