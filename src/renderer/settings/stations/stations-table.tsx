/*
 * Shows the stations as rows that can be switched on or off, edited or deleted. Editing is passed
 * up to the parent, while switching and deleting are carried out here, each through its own save
 * hook. Both end by refreshing the station list, from which new `stations` reach the table.
 */
import { Pencil, Trash } from 'lucide-react';
import { queryClient } from '../../data/query-client.ts';
import type { PreparationStation } from '../../products/cadastros-record.ts';
import {
  editarEstacaoPreparo,
  estacoesPreparoKey,
  estacoesPreparoQuery,
  excluirEstacaoPreparo,
} from '../../products/estacoes-preparo.ts';
import { useInstantSwitches } from '../../shell/form/use-instant-switches.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { ActionIconButton } from '../../shell/page/action.tsx';
import { Switch } from '../../shell/ui/fields/switch.tsx';
import { Cell, HeadCell, Table, TableHead, TableRow } from '../../shell/ui/tables/table.tsx';
import { refusalToast } from '../frame/failure-toasts.ts';

interface StationsTableProps {
  stations: readonly PreparationStation[];
  onEdit: (station: PreparationStation) => void;
}

export function StationsTable({ stations, onEdit }: StationsTableProps) {
  const switches = useInstantSwitches();
  const deletion = useSave();

  // `ativo` is the position being asked for, not the stored one. The switch in the row draws what
  // `switches.position` returns for the id and the stored value, so the hook has a say in what is
  // shown while a change is under way.
  const turn = (id: string, ativo: boolean) =>
    switches.turn(id, ativo, {
      write: () => switchStation(id, ativo),
      success: ativo ? 'Estacao ativada' : 'Estacao inativada',
      failure: refusalToast('Erro ao atualizar', 'Nao foi possivel atualizar a estacao.'),
      refresh: [estacoesPreparoKey],
    });

  // One `useSave` serves the whole table. Passing the id as `row` lets `isSavingRow` disable the
  // delete button of the row concerned and leave the others usable.
  const remove = (id: string) =>
    deletion.run({
      row: id,
      write: () => excluirEstacaoPreparo(id),
      success: 'Estacao excluida',
      failure: refusalToast('Nao foi possivel excluir', 'Tente novamente.'),
      refresh: () => queryClient.invalidateQueries({ queryKey: estacoesPreparoKey }),
    });

  return (
    <Table aria-label="Estações de Preparo">
      <TableHead>
        <HeadCell>Estacao</HeadCell>
        <HeadCell className="w-16 md:w-32">Ativa</HeadCell>
        <HeadCell align="right" className="w-28">
          Acoes
        </HeadCell>
      </TableHead>
      <tbody>
        {stations.map((station) => (
          <TableRow key={station.id}>
            <Cell className="font-medium wrap-anywhere text-ink">{station.nome}</Cell>
            <Cell>
              <Switch
                aria-label={station.nome}
                checked={switches.position(station.id, station.ativo)}
                onCheckedChange={(ativo) => turn(station.id, ativo)}
              />
            </Cell>
            <Cell align="right">
              <ActionIconButton action={{ label: 'Editar', icon: Pencil, run: () => onEdit(station) }} />
              <ActionIconButton
                action={{
                  label: 'Excluir',
                  icon: Trash,
                  danger: true,
                  disabled: deletion.isSavingRow(station.id),
                  confirm: { title: `Excluir "${station.nome}"?`, description: DELETION_WARNING },
                  // Runs behind the `confirm` texts of the same action, which name the station and
                  // warn about products that use it.
                  run: () => remove(station.id),
                }}
              />
            </Cell>
          </TableRow>
        ))}
      </tbody>
    </Table>
  );
}

const DELETION_WARNING =
  'Essa acao nao pode ser desfeita. Produtos que usam essa estacao como destino de preparo precisam ser reatribuidos antes.';

/**
 * Saves the switch, then puts the new value into the cached list, so that the table need not wait
 * for the refetch to agree with the server. Only `ativo` is sent, which keeps the name out of the
 * request.
 */
async function switchStation(id: string, ativo: boolean): Promise<void> {
  await editarEstacaoPreparo(id, { ativo });
  // Comes after the await: a refused change throws first and leaves the cache as it was. The
  // updater copies instead of mutating, so turning "b" off in [a, b] keeps the object of a and
  // replaces that of b. With no list cached it returns undefined, and the query client then stores
  // nothing.
  queryClient.setQueryData(estacoesPreparoQuery().queryKey, (stations) =>
    stations?.map((station) => (station.id === id ? { ...station, ativo } : station)),
  );
}
