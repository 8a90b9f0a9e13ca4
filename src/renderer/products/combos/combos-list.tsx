import { PackagePlus, Plus } from 'lucide-react';
import { toCentavos } from '../../data/money.ts';
import { ActionIconButton } from '../../shell/page/action.tsx';
import { DataTable } from '../../shell/page/data-table.tsx';
import type { TableColumn } from '../../shell/page/table-layout.ts';
import type { ViewMode } from '../../shell/page/view-mode-toggle.tsx';
import { Amount } from '../../shell/ui/amount.tsx';
import { Badge, StatusDot } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { Switch } from '../../shell/ui/fields/switch.tsx';
import type { Combo } from '../combo-record.ts';
import { ComboCard } from './combo-card.tsx';
import { Thumbnail } from './thumbnail.tsx';
import type { ComboActions } from './use-combo-actions.ts';
import type { ComboList } from './use-combo-list.ts';

interface CombosListProps {
  list: ComboList;
  actions: ComboActions;
  viewMode: ViewMode;
  isSearching: boolean;
}

export function CombosList({ list: { query, shown, selection }, actions, viewMode, isSearching }: CombosListProps) {
  return (
    <DataTable
      rows={shown}
      query={query}
      columns={comboColumns(actions)}
      selection={selection}
      viewMode={viewMode}
      card={(combo) => <ComboCard combo={combo} selection={selection} actions={actions} />}
      empty={
        <EmptyState
          icon={<PackagePlus />}
          title="Nenhum combo encontrado"
          description={
            isSearching ? 'Tente ajustar a busca dos combos' : 'Comece criando seu primeiro combo de produtos'
          }
        >
          {!isSearching && (
            <Button icon={<Plus />} onClick={actions.create}>
              Adicionar Combo
            </Button>
          )}
        </EmptyState>
      }
    />
  );
}

function comboColumns({ deliverySwitch, ofCombo }: ComboActions): TableColumn<Combo>[] {
  return [
    { title: 'Combo', cell: (combo) => <Name combo={combo} /> },
    { title: 'Preço', align: 'right', cell: ({ preco }) => <Amount centavos={toCentavos(preco)} /> },
    { title: 'Produtos', align: 'center', cell: ({ itens }) => itens.length },
    { title: 'Status', cell: ({ ativo }) => (ativo ? <StatusDot>Ativo</StatusDot> : <Badge>Inativo</Badge>) },
    { title: 'Delivery', cell: (combo) => <Switch aria-label="Delivery" {...deliverySwitch(combo)} /> },
    {
      title: 'Ações',
      align: 'center',
      widthClass: 'w-36',
      cell: (combo) => (
        <div className="flex justify-center">
          {ofCombo(combo).map((action) => (
            <ActionIconButton key={action.label} action={action} />
          ))}
        </div>
      ),
    },
  ];
}

function Name({ combo: { nome, descricao, url_imagem } }: { combo: Combo }) {
  return (
    <div className="flex items-center gap-3 py-1">
      <Thumbnail url={url_imagem} icon={PackagePlus} />
      <div className="wrap-anywhere">
        {nome}
        <p className="line-clamp-1 text-xs font-normal text-ink-muted">{descricao?.trim() || 'Sem descrição'}</p>
      </div>
    </div>
  );
}
