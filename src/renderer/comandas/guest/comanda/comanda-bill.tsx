import { Plus, ReceiptText } from 'lucide-react';
import { formatCentavos, roundCentavos } from '../../../data/money.ts';
import { Badge } from '../../../shell/ui/badge.tsx';
import { Button } from '../../../shell/ui/button.tsx';
import { Card } from '../../../shell/ui/card.tsx';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import type { Tone } from '../../../shell/ui/tone.ts';
import type { ComandaPublica, ComandaPublicaItem } from '../mesa-publica-record.ts';
import { Picture } from '../picture.tsx';
import { openedAt } from './opened-at.ts';

interface ComandaBillProps {
  comanda: ComandaPublica;
  showsStatus: boolean;
  onOpenMenu: () => void;
}

export function ComandaBill({ comanda, showsStatus, onOpenMenu }: ComandaBillProps) {
  if (comanda.itens.length === 0) {
    return (
      <EmptyState icon={<ReceiptText />} title="Nenhum item na comanda ainda.">
        <Button variant="quiet" size="lg" className="text-accent" onClick={onOpenMenu}>
          Ver cardápio →
        </Button>
      </EmptyState>
    );
  }
  return (
    <div className="space-y-4 overflow-y-auto p-4">
      <ul className="divide-y divide-line rounded-card bg-surface shadow-card">
        {comanda.itens.map((item) => (
          <BillLine key={item.id} item={item} showsStatus={showsStatus} />
        ))}
      </ul>
      <Card className="p-4">
        <p className="flex flex-wrap items-baseline justify-between gap-x-2">
          <span className="font-medium">Total da comanda</span>
          <span className="money text-2xl font-semibold">{formatCentavos(comanda.total_centavos)}</span>
        </p>
        <p className="mt-1 text-xs text-ink-muted">Atualizado em tempo real · {openedAt(comanda)}</p>
      </Card>
      <Button variant="primary" size="lg" icon={<Plus />} className="w-full" onClick={onOpenMenu}>
        Fazer pedido
      </Button>
    </div>
  );
}

function BillLine({ item, showsStatus }: { item: ComandaPublicaItem; showsStatus: boolean }) {
  const { descricao, observacoes, quantidade, total_centavos } = item;
  const badge = showsStatus && item.status && publicItemStatusBadge[item.status];
  const unitCentavos = roundCentavos(total_centavos / (quantidade || 1));
  return (
    <li className="flex items-center gap-3 p-3">
      <Picture url={item.url_imagem} />
      <div className="min-w-0 flex-1 space-y-1 wrap-anywhere">
        <div className="flex items-start justify-between gap-2">
          <span className="text-base leading-6 font-medium">{descricao}</span>
          {badge && <Badge tone={badge.tone}>{badge.label}</Badge>}
        </div>
        {observacoes && <p className="text-ink-muted">{observacoes}</p>}
        <div className="flex items-baseline justify-between gap-2">
          <span className="text-ink-muted">
            {Math.round(quantidade)}x · {formatCentavos(unitCentavos)} cada
          </span>
          <span className="money text-base font-semibold">{formatCentavos(total_centavos)}</span>
        </div>
      </div>
    </li>
  );
}

const publicItemStatusBadge: Partial<Record<string, { label: string; tone: Tone }>> = {
  pendente: { label: 'Aguardando', tone: 'neutral' },
  preparando: { label: 'Preparando', tone: 'warning' },
  pronto: { label: 'Pronto!', tone: 'success' },
  entregue: { label: 'Entregue', tone: 'neutral' },
};
