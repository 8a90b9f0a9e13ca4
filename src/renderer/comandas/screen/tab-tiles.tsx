import { Armchair, ReceiptText } from 'lucide-react';
import type { Action } from '../../shell/page/action.tsx';
import { ListStates } from '../../shell/page/list-states.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { usePermissions } from '../../shell/use-permissions.ts';
import type { MesaWording } from '../use-mesa-wording.ts';
import { ComandaTile } from './comanda-tile.tsx';
import { MesaTile } from './mesa-tile.tsx';
import { TileGrid, TileGridSkeleton } from './tile.tsx';
import type { ScreenDialogs } from './use-screen-dialogs.ts';
import type { ScreenLists } from './use-screen-lists.ts';

interface TabTilesProps {
  lists: ScreenLists;
  wording: MesaWording;
  open: ScreenDialogs['open'];
  /** Makes a table, or a comanda. */
  create: Action;
}

export function MesaTiles({ lists: { mesaTab }, wording, open, create }: TabTilesProps) {
  const mayEdit = usePermissions().temPermissao('comandas_mesas:atualizar');
  const word = wording.mesa;
  const [title, description] = mesaTab.hasNone
    ? [`Nenhuma ${word} cadastrada`, `Crie sua primeira ${word} antes de abrir uma nova comanda.`]
    : [`Nenhuma ${word} encontrada`, `Ajuste os filtros ou cadastre uma nova ${word}.`];
  const empty = (
    <EmptyState icon={<Armchair />} title={title} description={description}>
      <CreateButton {...create} />
    </EmptyState>
  );
  return (
    <ListStates rows={mesaTab.rows} query={mesaTab.query} skeleton={<TileGridSkeleton />} empty={empty}>
      {(tables) => (
        <TileGrid aria-label={wording.Mesas}>
          {tables.map((table) => (
            <MesaTile
              key={table.mesa.id}
              table={table}
              wording={wording}
              onOpen={() => open({ name: 'mesa', mesa: table.mesa })}
              onEdit={mayEdit ? () => open({ name: 'mesa-form', mesa: table.mesa }) : undefined}
            />
          ))}
        </TileGrid>
      )}
    </ListStates>
  );
}

export function ComandaTiles({ lists: { comandaTab }, wording, open, create }: TabTilesProps) {
  const [title, description] = comandaTab.hasNone
    ? ['Nenhuma comanda encontrada', 'Crie uma comanda avulsa ou bipe um cartão para começar.']
    : ['Nenhuma comanda com esse filtro', 'Ajuste a busca ou o filtro de status.'];
  const empty = (
    <EmptyState icon={<ReceiptText />} title={title} description={description}>
      <CreateButton {...create} />
    </EmptyState>
  );
  return (
    <ListStates rows={comandaTab.rows} query={comandaTab.query} skeleton={<TileGridSkeleton />} empty={empty}>
      {(comandas) => (
        <TileGrid aria-label="Comandas">
          {comandas.map((comanda) => (
            <ComandaTile
              key={comanda.id}
              comanda={comanda}
              wording={wording}
              onOpen={() => open({ name: 'comanda', comanda })}
            />
          ))}
        </TileGrid>
      )}
    </ListStates>
  );
}

function CreateButton({ label, icon: Icon, run, hidden }: Action) {
  if (hidden) return null;
  return (
    <Button icon={<Icon />} onClick={run}>
      {label}
    </Button>
  );
}
