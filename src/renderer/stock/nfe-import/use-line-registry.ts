import type { UseQueryResult } from '@tanstack/react-query';
import { useMemo, useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import type { Option } from '../../shell/ui/fields/option-keys.ts';
import { toast } from '../../shell/ui/toast.ts';

export interface LineRegistry<Row> {
  nameOf: (row: Row) => string;
  texts: Record<'label' | 'placeholder' | 'empty' | 'create' | 'savedButMissing' | 'notReloaded', string> & {
    saved: (count: number) => string;
  };
}

/** What every card gets of a registry. It stays the same object until the list changes. */
export interface RegistryChoices {
  texts: LineRegistry<never>['texts'];
  options: Option[];
  isLoading: boolean;
  reload: () => void;
  /** Without an id: for a new record. */
  openForm: (id?: string) => void;
}

/** The categories or the suppliers: one list and one form for all the cards of a note. */
export function useLineRegistry<Row extends { id: string }>(
  query: UseQueryResult<Row[]>,
  { nameOf, texts }: LineRegistry<Row>,
) {
  const [editing, setEditing] = useState<{ record?: Row } | null>(null);
  const { data: rows, isPending, refetch } = query;

  const choices = useMemo<RegistryChoices>(
    () => ({
      texts,
      options: (rows ?? []).map((row) => ({ value: row.id, label: nameOf(row) })),
      isLoading: isPending,
      reload: () => void refetch(),
      openForm: (id) => setEditing({ record: rows?.find((row) => row.id === id) }),
    }),
    [rows, isPending, refetch, nameOf, texts],
  );

  async function tellSaved() {
    const { data, error } = await refetch();
    if (error) toast.error('Erro', apiErrorMessage(error, texts.notReloaded));
    else if (data?.length) toast.success('Sucesso', texts.saved(data.length));
    else toast.error('Aviso', texts.savedButMissing);
  }

  const form = { isOpen: editing !== null, onClose: () => setEditing(null), onSuccess: tellSaved };
  return { query, choices, form, edited: editing?.record };
}
