/*
 * Lists the preparation stations and opens an editor sheet over them. The query result feeds both
 * the table and the button for a new station, while one piece of local state decides whether the
 * sheet is mounted and for which station. The table and the sheet write to the server themselves
 * and then refresh the same query, so changes come back here as new rows.
 */
import { useQuery } from '@tanstack/react-query';
import { ChefHat, Plus } from 'lucide-react';
import { useState } from 'react';
import type { PreparationStation } from '../../products/cadastros-record.ts';
import { estacoesPreparoQuery } from '../../products/estacoes-preparo.ts';
import { ListStates } from '../../shell/page/list-states.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Card } from '../../shell/ui/card.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { useReadFailureToast } from '../frame/failure-toasts.ts';
import { SettingsLoading } from '../frame/when-read.tsx';
import { StationEditor } from './station-editor.tsx';
import { StationsTable } from './stations-table.tsx';

export function PreparationStationsTab() {
  // Opening the tab refetches even when the cached list still counts as fresh; cached rows can
  // show meanwhile.
  const stations = useQuery({ ...estacoesPreparoQuery(), refetchOnMount: 'always' });
  // Null means closed, `{}` a new station, `{ station }` a rename. Closing unmounts the editor, so
  // its text field starts afresh at the next opening.
  const [editor, setEditor] = useState<{ station?: PreparationStation } | null>(null);
  useReadFailureToast(stations, 'Erro ao carregar', 'Nao foi possivel carregar as estacoes de preparo.');

  return (
    <>
      <div className="flex gap-x-4 gap-y-2 max-md:flex-col md:items-center">
        <p className="flex-1 text-ink-muted">
          Cada estacao aparece como destino de preparo no cadastro de produtos e como opcao pra configurar uma
          impressora dedicada.
        </p>
        <Button variant="primary" icon={<Plus />} disabled={!stations.data} onClick={() => setEditor({})}>
          Nova estacao
        </Button>
      </div>
      <ListStates
        rows={stations.data}
        query={stations}
        skeleton={<SettingsLoading text="Carregando estacoes de preparo..." />}
        empty={
          <Card>
            <EmptyState icon={<ChefHat />} title="Nenhuma estacao de preparo cadastrada." />
          </Card>
        }
      >
        {(rows) => <StationsTable stations={rows} onEdit={(station) => setEditor({ station })} />}
      </ListStates>
      {editor && <StationEditor station={editor.station} onClose={() => setEditor(null)} />}
    </>
  );
}
