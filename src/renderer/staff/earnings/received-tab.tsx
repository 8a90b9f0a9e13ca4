/*
 * Shows the received payments as a grid of cards, or an empty state when there are none. Entries
 * arrive merged and sorted and are drawn in the order given. A press passes the whole entry to
 * `onOpen`, and the page decides what to open with it.
 */
import { Banknote, HandCoins } from 'lucide-react';
import { formatCentavos } from '../../data/money.ts';
import { CardGrid } from '../../shell/page/card-grid.tsx';
import { openingProps } from '../../shell/page/table-layout.ts';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { formatReferenceDateBr } from '../payment-dates.ts';
import type { ReceivedEntry } from './earnings-figures.ts';

interface ReceivedTabProps {
  entries: readonly ReceivedEntry[];
  onOpen: (entry: ReceivedEntry) => void;
}

export function ReceivedTab({ entries, onOpen }: ReceivedTabProps) {
  if (entries.length === 0) {
    return (
      <EmptyState
        icon={<HandCoins />}
        title="Sem recebimentos"
        description="Nenhum salário pago ou repasse de comissão foi encontrado até o momento."
      />
    );
  }
  // The cards are keyed by `entry.key` and not by `id`, because a salary and a commission may both
  // have id 1 and React needs keys that are unique among siblings.
  return (
    <CardGrid>
      {entries.map((entry) => (
        <ReceivedPaymentCard key={entry.key} entry={entry} onOpen={() => onOpen(entry)} />
      ))}
    </CardGrid>
  );
}

function ReceivedPaymentCard({ entry, onOpen }: { entry: ReceivedEntry; onOpen: () => void }) {
  // Icon and label are chosen together so they cannot disagree. `Icon` needs its capital letter,
  // as JSX takes a lowercase tag for an HTML element.
  const [Icon, kind] = entry.tipo === 'salario' ? [Banknote, 'Salário'] : [HandCoins, 'Comissão'];
  return (
    <article {...openingProps(onOpen)} className="cursor-pointer rounded-card bg-surface p-4 shadow-card">
      <p className="flex items-center gap-2 text-ink-muted">
        <Icon className="size-4" />
        {kind}
        <span className="ml-auto tabular-nums">{formatReferenceDateBr(entry.data)}</span>
      </p>
      <p className="money mt-1 text-xl font-semibold">{formatCentavos(entry.centavos)}</p>
      <Button className="mt-3 w-full max-md:h-12" onClick={onOpen}>
        Ver detalhes
      </Button>
    </article>
  );
}
