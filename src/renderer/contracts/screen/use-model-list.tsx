import { useQuery } from '@tanstack/react-query';
import { Pencil, Trash2 } from 'lucide-react';
import { useMemo } from 'react';
import { matchesSearch } from '../../data/search-text.ts';
import type { Action } from '../../shell/page/action.tsx';
import { CutText } from '../../shell/page/cut-text.tsx';
import type { TableColumn } from '../../shell/page/table-layout.ts';
import { useDeletion } from '../../shell/page/use-deletion.ts';
import { useSelection } from '../../shell/page/use-selection.ts';
import { Badge, StatusDot } from '../../shell/ui/badge.tsx';
import type { ModeloContrato } from '../modelo-contrato-record.ts';
import { excluirModeloContrato, modelosContratoKey, modelosContratoQuery } from '../modelos-contrato.ts';

/** The models whose name holds the search, and what can be done to them. */
export function useModelList(search: string, edit: (modelo: ModeloContrato) => void) {
  const query = useQuery(modelosContratoQuery());
  const rows = useMemo(() => query.data?.filter(({ nome }) => matchesSearch(search, nome)), [query.data, search]);
  const selection = useSelection(rows);
  const deleteRows = useDeletion<ModeloContrato>({
    remove: ({ id }) => excluirModeloContrato(id),
    refresh: [modelosContratoKey],
    selection,
  });

  const ofRow = (modelo: ModeloContrato): Action[] => [
    { label: 'Editar', icon: Pencil, run: () => edit(modelo) },
    {
      label: 'Excluir',
      icon: Trash2,
      danger: true,
      confirm: { title: 'Excluir modelo', description: `Deseja remover o modelo "${modelo.nome}"?` },
      run: () =>
        deleteRows([modelo], {
          success: ['Modelo removido', 'O modelo foi removido com sucesso.'],
          fallback: 'Não foi possível remover o modelo.',
        }),
    },
  ];

  const ofSelection: Action[] = [
    {
      label: 'Excluir selecionados',
      icon: Trash2,
      danger: true,
      confirm: {
        title: 'Excluir modelos selecionados',
        description: `Deseja remover ${selection.rows.length} modelo(s) selecionado(s)? Esta ação não pode ser desfeita.`,
        confirmText: 'Excluir',
      },
      run: () =>
        deleteRows(selection.rows, {
          success: ['Modelos removidos', 'Os modelos selecionados foram removidos com sucesso.'],
          fallback: 'Não foi possível remover os modelos selecionados.',
        }),
    },
  ];

  return { query, rows, selection, ofRow, ofSelection };
}

export const modelColumns: TableColumn<ModeloContrato>[] = [
  { title: 'Modelo', widthClass: 'lg:min-w-72', cell: ({ nome }) => nome },
  {
    title: 'Tipo',
    cell: ({ tipo }) => <Badge className="border border-line-strong bg-surface">{tipo}</Badge>,
  },
  {
    title: 'Descrição',
    widthClass: 'w-full',
    cell: ({ descricao }) => <CutText>{descricao || '-'}</CutText>,
  },
  {
    title: 'Status',
    align: 'center',
    cell: ({ ativo }) => (ativo ? <StatusDot>Ativo</StatusDot> : <Badge>Inativo</Badge>),
  },
];
