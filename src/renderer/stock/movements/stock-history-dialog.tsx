import { useQuery } from '@tanstack/react-query';
import { CircleExclamationPoint, History } from 'lucide-react';
import { useEffect, useMemo, useRef, useState } from 'react';
import { formatDateBR } from '../../data/dates.ts';
import { formatNumberBR } from '../../data/numbers.ts';
import { unitLabel } from '../../data/product-units.ts';
import { useProductFormAccess } from '../../products/form/product-form-access.ts';
import { stockText } from '../../products/list/product-display.ts';
import type { Produto } from '../../products/produto-record.ts';
import { FormActionButtons } from '../../shell/form/form-action-buttons.tsx';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { usePagedRows } from '../../shell/page/paging.ts';
import { PagingFooter } from '../../shell/page/paging-footer.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { repeat, SkeletonBlock } from '../../shell/ui/skeleton.tsx';
import { Tab, TabList, TabPanel, Tabs } from '../../shell/ui/tabs.tsx';
import { purchaseDay } from '../purchase-rules.ts';
import { filterMovimentosEstoque, isFilterActive, noHistoryFilter, totalQuantity } from './history-filter.ts';
import { HistoryFilterBar } from './history-filter-bar.tsx';
import { MovementList } from './movement-list.tsx';
import { movimentosEstoqueQuery } from './movimentos-estoque.ts';
import {
  formatCentavosOrNull,
  isEntradaMovimento,
  isSaidaMovimento,
  type MovimentoEstoque,
} from './movimentos-estoque-record.ts';

interface StockHistoryDialogProps {
  isOpen: boolean;
  product: Produto | null;
  onClose: () => void;
}

/** Where every unit of a product came from and went to. */
export function StockHistoryDialog({ isOpen, product, onClose }: StockHistoryDialogProps) {
  return isOpen && product && <StockHistory key={product.id} product={product} onClose={onClose} />;
}

const PAGE_SIZE = 50;

type Direction = 'todos' | 'entradas' | 'saidas';

function StockHistory({ product, onClose }: { product: Produto; onClose: () => void }) {
  const query = useQuery(movimentosEstoqueQuery(product.id));
  const [filter, setFilter] = useState(noHistoryFilter);
  const [direction, setDirection] = useState<Direction>('todos');
  const { maySeeCost } = useProductFormAccess();
  // Without a connection the movements may be those that the owner left on this station.
  const all = useMemo(() => (maySeeCost ? query.data : query.data?.map(withoutCost)), [query.data, maySeeCost]);
  const lists = useMemo(() => {
    const todos = filterMovimentosEstoque(all ?? [], filter);
    return { todos, entradas: todos.filter(isEntradaMovimento), saidas: todos.filter(isSaidaMovimento) };
  }, [all, filter]);
  const { rows = [], paging } = usePagedRows(lists[direction], PAGE_SIZE, { filter, direction });
  const isFiltered = isFilterActive(filter);
  const scope = isFiltered ? ' no filtro' : '';

  const body = useRef<HTMLDivElement>(null);
  useEffect(() => {
    body.current?.scrollTo({ top: 0 });
  }, [paging.page]);

  function list() {
    if (query.isPending) return repeat(5, (place) => <SkeletonBlock key={place} className="h-10" />);
    if (!query.data) {
      return (
        <EmptyState tone="danger" icon={<CircleExclamationPoint />} title="Não foi possível carregar o histórico.">
          <Button busy={query.isFetching} onClick={() => query.refetch()}>
            Tentar de novo
          </Button>
        </EmptyState>
      );
    }
    if (query.data.length === 0) return <EmptyState icon={<History />} {...noMovements} />;
    if (rows.length === 0) {
      return (
        <EmptyState icon={<History />} {...noneInFilter}>
          {isFiltered && <Button onClick={() => setFilter(noHistoryFilter)}>Limpar filtros</Button>}
        </EmptyState>
      );
    }
    return (
      <>
        <FailedReadNotice query={query}>Não foi possível atualizar o histórico.</FailedReadNotice>
        <MovementList movimentos={rows} unit={unitLabel(1, product)} />
        {query.data.some((movimento) => isOld(movimento, maySeeCost)) && (
          <p className="text-xs text-ink-muted">
            Movimentações antigas aparecem sem valor (—): o preço passou a ser guardado a partir desta atualização.
          </p>
        )}
      </>
    );
  }

  return (
    <Dialog open onOpenChange={onClose} size="xl" className="sm:h-dvh">
      <DialogHeader icon={<History />} title="Histórico de Movimentações" subtitle={product.nome} />
      <DialogBody ref={body} className="space-y-3">
        <dl className="grid grid-cols-2 gap-x-4 gap-y-2 rounded-card bg-canvas px-4 py-2.5 md:grid-cols-4">
          <Figure label="Estoque atual" value={stockText(product)} />
          <Figure label="Última compra" value={purchaseText(all?.find(isPurchase))} />
          <Figure
            label={`Entrou${scope}`}
            value={all && `+${formatNumberBR(totalQuantity(lists.entradas))}`}
            className="text-success-ink"
          />
          <Figure
            label={`Saiu${scope}`}
            value={all && `-${formatNumberBR(totalQuantity(lists.saidas))}`}
            className="text-danger-ink"
          />
        </dl>
        <HistoryFilterBar filter={filter} onChange={setFilter} />
        <Tabs value={direction} onValueChange={(chosen) => setDirection(chosen as Direction)}>
          <TabList aria-label="Filtrar movimentações">
            {directions.map(({ value, label }) => (
              <Tab key={value} value={value}>
                {label} {all && formatNumberBR(lists[value].length)}
              </Tab>
            ))}
          </TabList>
          <TabPanel value={direction} className="mt-3 space-y-2">
            {list()}
          </TabPanel>
        </Tabs>
      </DialogBody>
      <PagingFooter paging={paging} />
      <FormActionButtons cancelText="Fechar" hideSaveButton onCancel={onClose} />
    </Dialog>
  );
}

const directions: { value: Direction; label: string }[] = [
  { value: 'todos', label: 'Todas' },
  { value: 'entradas', label: 'Entradas' },
  { value: 'saidas', label: 'Saídas' },
];

const noMovements = {
  title: 'Nenhuma movimentação ainda',
  description: 'Vendas, compras e ajustes deste produto aparecem aqui.',
};

const noneInFilter = { title: 'Nada neste filtro', description: 'Troque o filtro para ver as outras movimentações.' };

function withoutCost(movimento: MovimentoEstoque): MovimentoEstoque {
  return { ...movimento, custo_unitario_centavos: null };
}

/** Of before amounts were kept. An entry may have only its cost, which not everybody gets. */
function isOld(movimento: MovimentoEstoque, maySeeCost: boolean): boolean {
  const { custo_unitario_centavos, valor_unitario_centavos } = movimento;
  if (custo_unitario_centavos != null || valor_unitario_centavos != null) return false;
  return maySeeCost || !isEntradaMovimento(movimento);
}

function Figure({ label, value = '—', className }: { label: string; value?: string; className?: string }) {
  return (
    <div>
      <dt className="text-xs text-ink-muted">{label}</dt>
      <dd className={classes('text-base font-semibold tabular-nums', className)}>{value}</dd>
    </div>
  );
}

/** An entry with neither is a correction. */
function isPurchase({ tipo, data_compra, custo_unitario_centavos }: MovimentoEstoque): boolean {
  return tipo === 'entrada' && (Boolean(data_compra) || custo_unitario_centavos != null);
}

function purchaseText(purchase: MovimentoEstoque | undefined): string | undefined {
  if (!purchase) return undefined;
  return `${formatCentavosOrNull(purchase.custo_unitario_centavos) ?? '—'} em ${formatDateBR(purchaseDay(purchase))}`;
}
