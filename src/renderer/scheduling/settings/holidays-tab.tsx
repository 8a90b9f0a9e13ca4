/*
 * Lists the holidays and opens a small form to register another. Reading, deleting and creating
 * all meet in `feriadosQuery`: both changes refresh its key, and the list redraws from the new
 * answer. `DaysOffList` and `NewDayOff` bring the behaviour, while the texts, the calls and the
 * two fields come from here.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useForm } from '../../shell/form/use-form.ts';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { criarFeriado, excluirFeriado, feriadosQuery } from '../feriados.ts';
import { checkHoliday, dayOffText } from './day-off-form.ts';
import { DaysOffList } from './days-off-list.tsx';
import { NewDayOff } from './new-day-off.tsx';

export function HolidaysTab() {
  // The form is mounted only while this is true, so each opening starts with empty fields and
  // closing drops what was typed.
  const [isAdding, setAdding] = useState(false);
  const query = useQuery(feriadosQuery());
  // The day goes through `dayOffText`, because an answer may carry a time after the date, which a
  // conversion between zones could move to the day before.
  return (
    <>
      <DaysOffList
        title="Feriados"
        description="Configure dias sem atendimento (feriados)."
        newText="Novo Feriado"
        onNew={() => setAdding(true)}
        query={query}
        queryKey={feriadosQuery().queryKey}
        loadingText="Carregando feriados..."
        emptyText="Nenhum feriado cadastrado"
        deletion={{
          title: 'Excluir Feriado',
          question: 'Tem certeza que deseja excluir este feriado? Esta ação não pode ser desfeita.',
          success: 'Feriado excluído com sucesso',
          fallback: 'Não foi possível excluir o feriado.',
          remove: excluirFeriado,
        }}
      >
        {({ descricao, data }) => (
          <>
            <p className="text-base font-medium">{descricao}</p>
            <p className="text-ink-muted">{dayOffText(data)}</p>
          </>
        )}
      </DaysOffList>
      {isAdding && <HolidayForm onClose={() => setAdding(false)} />}
    </>
  );
}

/**
 * Owns the form state and hands it to `NewDayOff`, which validates and saves it. `onClose` serves
 * both for leaving the form and for the end of a save.
 */
function HolidayForm({ onClose }: { onClose: () => void }) {
  // `checkHoliday` supplies the messages shown under the two fields as well as the body that
  // reaches `criarFeriado`.
  const form = useForm({ initial: { descricao: '', data: '' }, check: checkHoliday });
  // The key has to be that of the list above, or the new holiday would not show up there after the
  // save.
  return (
    <NewDayOff
      title="Novo Feriado"
      subtitle="Cadastre um novo feriado"
      form={form}
      create={criarFeriado}
      success="Feriado criado com sucesso"
      fallback="Não foi possível criar o feriado."
      queryKey={feriadosQuery().queryKey}
      onClose={onClose}
    >
      <Field label="Descrição" required error={form.errors.descricao}>
        <TextField placeholder="Ex: Natal, Ano Novo, etc." {...form.text('descricao')} />
      </Field>
      <Field label="Data" required error={form.errors.data}>
        <DateField {...form.field('data')} />
      </Field>
    </NewDayOff>
  );
}
