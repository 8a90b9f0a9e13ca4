import { ChartBar } from 'lucide-react';
import { useState } from 'react';
import { LazyBoundary } from '../../shell/lazy-boundary.tsx';
import { loadAhead } from '../../shell/lazy-component.ts';
import { lazyPart } from '../../shell/lazy-part.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Card } from '../../shell/ui/card.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { SkeletonBlock } from '../../shell/ui/skeleton.tsx';
import { formatPatrimonioBrlRounded, type StockShare } from './patrimonio-record.ts';

// The charts' library loads while the server computes, and the figures don't wait for it.
const ValueChart = lazyPart(() => import('./value-chart.tsx'), 'ValueChart');
void loadAhead(ValueChart);

const PATRIMONIO_CHART_COLORS = [
  'var(--color-accent)',
  'var(--color-violet)',
  'var(--color-warning)',
  'var(--color-success)',
  'var(--color-occupied)',
  'var(--color-ink-faint)',
];

export const byCategory = {
  title: 'Por Categoria',
  noun: 'categorias',
  showAll: 'Ver todas',
  nothing: 'Nenhuma categoria com estoque',
  colours: PATRIMONIO_CHART_COLORS,
  dialogTitle: 'Distribuição por Categoria',
  upright: false,
};

export const bySupplier = {
  title: 'Por Fornecedor',
  noun: 'fornecedores',
  showAll: 'Ver todos',
  nothing: 'Nenhum fornecedor com estoque',
  colours: ['var(--color-success)'],
  dialogTitle: 'Distribuição por Fornecedor',
  upright: true,
};

interface DistributionProps {
  by: typeof byCategory;
  /** Largest first. */
  shares: readonly StockShare[];
}

const CHARTED = 8;
const BAR_HEIGHT = 40;

/** The largest shares of the stock's value, and a way to all of them. */
export function DistributionPanel({ by, shares }: DistributionProps) {
  const [showsAll, setShowsAll] = useState(false);
  return (
    <Card aria-label={by.title} className="min-w-0 px-4 py-3">
      <header className="mb-2 flex h-8 items-center gap-2">
        <h2 className="font-semibold">{by.title}</h2>
        {shares.length > CHARTED && (
          <p className="text-xs text-ink-muted">
            top {CHARTED} de {shares.length}
          </p>
        )}
        {shares.length > 0 && (
          <Button size="sm" className="ml-auto" onClick={() => setShowsAll(true)}>
            {by.showAll} ({shares.length})
          </Button>
        )}
      </header>
      {shares.length > 0 ? (
        <LazyBoundary fallback={<SkeletonBlock className="h-75" />}>
          <ValueChart shares={shares.slice(0, CHARTED)} colours={by.colours} upright={by.upright} height={300} />
        </LazyBoundary>
      ) : (
        <p className="py-32 text-center text-ink-muted">{by.nothing}</p>
      )}
      {showsAll && <DistributionDialog by={by} shares={shares} onClose={() => setShowsAll(false)} />}
    </Card>
  );
}

function DistributionDialog({ by, shares, onClose }: DistributionProps & { onClose: () => void }) {
  const total = shares.reduce((sum, { valor }) => sum + valor, 0);
  return (
    <Dialog open onOpenChange={onClose} size="xl">
      <DialogHeader icon={<ChartBar />} title={by.dialogTitle} subtitle={`${shares.length} ${by.noun}`} />
      <DialogBody className="grid content-start gap-5 md:grid-cols-2">
        <LazyBoundary fallback={<SkeletonBlock className="h-full" />}>
          <ValueChart shares={shares} colours={by.colours} height={(shares.length + 1) * BAR_HEIGHT} />
        </LazyBoundary>
        <ol className="min-w-0">
          {shares.map(({ nome, valor }, rank) => {
            const share = total > 0 ? `${((valor / total) * 100).toFixed(1)}%` : '0%';
            const background = by.colours[rank % by.colours.length];
            return (
              <li key={rank} className="flex flex-col justify-center gap-1" style={{ height: BAR_HEIGHT }}>
                <p className="flex items-center gap-2">
                  <span className="size-2 shrink-0 rounded-full" style={{ background }} />
                  <span className="flex-1 truncate font-medium" title={nome}>
                    {nome}
                  </span>
                  <span className="money font-semibold">{formatPatrimonioBrlRounded(valor)}</span>
                  <span className="money w-12 text-right text-ink-muted">{share}</span>
                </p>
                <div className="h-1 rounded-full bg-sunken">
                  <div className="h-full rounded-full" style={{ background, width: share }} />
                </div>
              </li>
            );
          })}
        </ol>
      </DialogBody>
    </Dialog>
  );
}
