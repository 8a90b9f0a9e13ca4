import { ChevronRight, ReceiptText } from 'lucide-react';
import { formatCentavos } from '../../../data/money.ts';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { type MesaPublica, staffWord } from '../mesa-publica-record.ts';
import { openedAt } from './opened-at.ts';

interface ComandaListProps extends MesaPublica {
  /** A single one is taken for the guest's own. */
  isOwn: boolean;
  onChoose: (comandaId: string) => void;
}

export function ComandaList({ mesa, comandas, isOwn, onChoose }: ComandaListProps) {
  if (comandas.length === 0) {
    return (
      <EmptyState
        icon={<ReceiptText />}
        title="Nenhuma comanda aberta nesta mesa."
        description={`Aguarde o ${staffWord(mesa)} abrir sua comanda.`}
      />
    );
  }
  return (
    <div className="overflow-y-auto p-4">
      <h2 className="mb-3 text-lg font-semibold">
        {comandas.length === 1 && isOwn ? 'Sua comanda' : 'Selecione sua comanda'}
      </h2>
      <ul className="space-y-2">
        {comandas.map((comanda) => (
          <li key={comanda.id}>
            <button
              type="button"
              onClick={() => onChoose(comanda.id)}
              className="flex w-full items-center gap-2 rounded-card bg-surface py-4 pr-2 pl-4 text-left shadow-card transition-colors hover:bg-accent-soft"
            >
              <span className="min-w-0 flex-1">
                <span className="block truncate text-base font-medium">
                  {comanda.cliente_nome || `Comanda ${comanda.numero}`}
                </span>
                <span className="text-ink-muted">{openedAt(comanda)}</span>
              </span>
              <span className="text-right">
                <span className="money block text-lg font-semibold">
                  {formatCentavos(comanda.total_andamento_centavos)}
                </span>
                <span className="text-xs text-ink-muted">parcial</span>
              </span>
              <ChevronRight className="size-5 shrink-0 text-accent" />
            </button>
          </li>
        ))}
      </ul>
    </div>
  );
}
