import { useQuery } from '@tanstack/react-query';
import { Building, Pencil, Plus, Trash2 } from 'lucide-react';
import { useState } from 'react';
import { formatDateBR } from '../../data/dates.ts';
import { type Action, ActionIconButton } from '../../shell/page/action.tsx';
import { ListStates } from '../../shell/page/list-states.tsx';
import { useDeletion } from '../../shell/page/use-deletion.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { repeat, SkeletonBlock } from '../../shell/ui/skeleton.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { type Choice, ViewSwitch } from '../../shell/ui/view-switch.tsx';
import { BEM_STATUS_STYLES, bemCategoria, bemStatus } from './asset-kinds.ts';
import { FixedAssetDialog } from './fixed-asset-dialog.tsx';
import { bensPatrimoniaisKey, bensPatrimoniaisQuery, excluirBemPatrimonial } from './patrimonio.ts';
import { PatrimonioKpiCard } from './patrimonio-kpi-card.tsx';
import { activeAssets, type BemPatrimonial, formatPatrimonioBrl, formatValueChange } from './patrimonio-record.ts';

type StatusFilter = BemPatrimonial['status'] | 'todos';

const filters: Choice<StatusFilter>[] = [{ value: 'todos', label: 'Todos' }, ...BEM_STATUS_STYLES];

export function FixedAssetList() {
  const query = useQuery(bensPatrimoniaisQuery());
  const [filter, setFilter] = useState<StatusFilter>('todos');
  const [editing, setEditing] = useState<{ bem?: BemPatrimonial } | null>(null);
  const deleteRows = useDeletion({
    remove: ({ id }: BemPatrimonial) => excluirBemPatrimonial(id),
    refresh: [bensPatrimoniaisKey],
  });

  const actionsOf = (bem: BemPatrimonial): Action[] => [
    { label: 'Editar', icon: Pencil, run: () => setEditing({ bem }) },
    {
      label: 'Remover',
      icon: Trash2,
      danger: true,
      confirm: { title: 'Remover bem?', description: `${bem.nome} será removido permanentemente.` },
      run: () => deleteRows([bem], { success: 'Bem removido.', failure: () => toast.error('Erro ao remover bem.') }),
    },
  ];

  return (
    <>
      {query.data && <Summary active={activeAssets(query.data)} />}
      <div className="flex flex-wrap items-center justify-between gap-2">
        <ViewSwitch label="Status" choices={filters} value={filter} onValueChange={setFilter} />
        <Button variant="primary" icon={<Plus />} onClick={() => setEditing({})}>
          Novo Bem
        </Button>
      </div>
      <ListStates
        rows={query.data?.filter(({ status }) => filter === 'todos' || status === filter)}
        query={query}
        skeleton={repeat(3, (place) => <SkeletonBlock key={place} className="h-16 rounded-card" />)}
        empty={
          <EmptyState
            icon={<Building />}
            title="Nenhum bem encontrado"
            description="Cadastre veículos, imóveis e equipamentos"
          />
        }
      >
        {(bens) => (
          <ul className="divide-y divide-line rounded-card bg-surface shadow-card">
            {bens.map((bem) => (
              <AssetRow key={bem.id} bem={bem} actions={actionsOf(bem)} />
            ))}
          </ul>
        )}
      </ListStates>
      {editing && <FixedAssetDialog bem={editing.bem} onClose={() => setEditing(null)} />}
    </>
  );
}

function Summary({ active }: { active: readonly BemPatrimonial[] }) {
  const current = active.reduce((sum, bem) => sum + bem.valor_atual_centavos, 0);
  const acquired = active.reduce((sum, bem) => sum + bem.valor_aquisicao_centavos, 0);
  return (
    <div className="grid grid-cols-2 gap-4 lg:grid-cols-4">
      <PatrimonioKpiCard label="Bens Ativos" value={String(active.length)} />
      <PatrimonioKpiCard label="Valor Atual Total" value={formatPatrimonioBrl(current / 100)} />
      <PatrimonioKpiCard label="Valor de Aquisição" value={formatPatrimonioBrl(acquired / 100)} />
      <PatrimonioKpiCard
        label="Variação"
        value={formatValueChange(acquired, current)}
        valueClassName={changeColour(acquired, current)}
      />
    </div>
  );
}

function AssetRow({ bem, actions }: { bem: BemPatrimonial; actions: readonly Action[] }) {
  const { nome, data_aquisicao, valor_aquisicao_centavos: acquired, valor_atual_centavos: current } = bem;
  const category = bemCategoria(bem.categoria);
  const status = bemStatus(bem.status);
  return (
    <li aria-label={nome} className="flex items-center gap-3 py-3 pr-2 pl-4">
      <span className="flex size-10 shrink-0 items-center justify-center rounded-control bg-sunken text-ink-muted">
        <category.Icon className="size-5" />
      </span>
      <div className="min-w-0 flex-1">
        <p className="flex items-center gap-x-2 max-sm:flex-wrap">
          <span className="truncate font-medium" title={nome}>
            {nome}
          </span>
          <Badge tone={status.tone}>
            <status.Icon />
            {status.label}
          </Badge>
        </p>
        <p className="text-xs text-ink-muted">
          {category.label}
          {data_aquisicao && ` · Adquirido em ${formatDateBR(data_aquisicao)}`}
        </p>
      </div>
      <div className="text-right max-sm:hidden">
        <p className="money font-semibold">{formatPatrimonioBrl(current / 100)}</p>
        {acquired > 0 && (
          <p className={classes('money text-xs', changeColour(acquired, current))}>
            {formatValueChange(acquired, current)} vs aquisição
          </p>
        )}
      </div>
      <div className="flex">
        {actions.map((action) => (
          <ActionIconButton key={action.label} action={action} />
        ))}
      </div>
    </li>
  );
}

function changeColour(acquired: number, current: number): string {
  return current >= acquired ? 'text-success-ink' : 'text-danger-ink';
}
