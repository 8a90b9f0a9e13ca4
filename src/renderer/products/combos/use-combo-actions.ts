import { ListChecks, Pencil, Trash2 } from 'lucide-react';
import { toastApiError } from '../../data/api-error.ts';
import { useSave } from '../../shell/form/use-save.ts';
import type { Action } from '../../shell/page/action.tsx';
import { useDeletion } from '../../shell/page/use-deletion.ts';
import type { RowSelection } from '../../shell/page/use-selection.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { Combo } from '../combo-record.ts';
import { editarCombo, excluirCombo } from '../combos.ts';
import { refreshCombos } from './refresh-combos.ts';

interface ComboDialogs {
  /** Without a combo, for a new one. */
  openForm: (combo?: Combo) => void;
  openItems: (combo: Combo) => void;
}

export type ComboActions = ReturnType<typeof useComboActions>;

export function useComboActions(selection: RowSelection<Combo>, { openForm, openItems }: ComboDialogs) {
  const deleteRows = useDeletion({ remove: ({ id }: Combo) => excluirCombo(id), refresh: refreshCombos, selection });
  const switching = useSave();

  const ofCombo = (combo: Combo): Action[] => [
    { label: 'Itens', icon: ListChecks, run: () => openItems(combo) },
    { label: 'Editar', icon: Pencil, run: () => openForm(combo) },
    {
      label: 'Excluir',
      icon: Trash2,
      danger: true,
      confirm: {
        title: 'Confirmar exclusao do combo',
        description: `Deseja remover o combo "${combo.nome}"? Esta ação não pode ser desfeita.`,
      },
      run: () =>
        deleteRows([combo], {
          success: ['Combo removido', 'Combo removido com sucesso.'],
          fallback: 'Não foi possível remover o combo.',
        }),
    },
  ];

  const ofSelection: Action[] = [
    {
      label: 'Excluir',
      icon: Trash2,
      danger: true,
      run: () =>
        deleteRows(selection.rows, {
          success: ['Combos removidos', `${selection.rows.length} combo(s) removido(s) com sucesso.`],
          fallback: 'Não foi possível remover os combos.',
        }),
    },
  ];

  /** `<Switch {...deliverySwitch(combo)} />` */
  const deliverySwitch = (combo: Combo) => ({
    checked: combo.delivery,
    disabled: !combo.ativo,
    'aria-busy': switching.isSavingRow(combo.id),
    onCheckedChange: (delivery: boolean) =>
      switching.run({
        row: combo.id,
        write: () => editarCombo(combo.id, { delivery }),
        failure: (error) => toastApiError(toast.error, error, 'Erro', 'Não foi possível alterar o delivery do combo.'),
        refresh: refreshCombos,
      }),
  });

  return { create: () => openForm(), ofCombo, ofSelection, deliverySwitch };
}
