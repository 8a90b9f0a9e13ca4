import { Pencil, Trash2 } from 'lucide-react';
import type { Action } from '../../shell/page/action.tsx';
import { useDeletion } from '../../shell/page/use-deletion.ts';
import type { RowSelection } from '../../shell/page/use-selection.ts';
import { toast } from '../../shell/ui/toast.ts';
import { refreshProducts } from '../refresh-products.ts';
import type { Servico } from '../servico-record.ts';
import { excluirServico } from '../servicos.ts';

export function useServiceActions(selection: RowSelection<Servico>, edit: (servico: Servico) => void) {
  const deleteRows = useDeletion<Servico>({
    remove: ({ id }) => excluirServico(id),
    refresh: refreshProducts,
    selection,
  });

  const ofRow = (servico: Servico): Action[] => [
    { label: 'Editar', icon: Pencil, run: () => edit(servico) },
    {
      label: 'Excluir',
      icon: Trash2,
      danger: true,
      confirm: { title: 'Confirmar exclusão', description: `Deseja remover o serviço "${servico.nome}"?` },
      run: () =>
        deleteRows([servico], {
          success: ['Serviço removido', 'Serviço removido com sucesso.'],
          fallback: 'Não foi possível remover o serviço.',
        }),
    },
  ];

  const ofSelection: Action[] = [
    {
      label: 'Excluir selecionados',
      icon: Trash2,
      danger: true,
      confirm: {
        title: 'Confirmar exclusão em lote',
        description: `Deseja remover ${selection.rows.length} serviço(s) selecionado(s)? Esta ação não pode ser desfeita.`,
        confirmText: 'Excluir',
      },
      run: () =>
        deleteRows(selection.rows, {
          success: ['Serviços removidos', 'Os serviços selecionados foram removidos com sucesso.'],
          failure: () => toast.error('Erro', 'Não foi possível remover os serviços selecionados.'),
        }),
    },
  ];

  return { ofRow, ofSelection };
}
