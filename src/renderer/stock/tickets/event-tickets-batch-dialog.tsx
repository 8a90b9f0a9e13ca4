import { useState } from 'react';
import { formatCurrency } from '../../data/money.ts';
import type { Produto } from '../../products/produto-record.ts';
import { CountList, type Counts } from '../count-list.tsx';
import { counted } from '../counted.ts';
import { soldLine } from './sold-tickets-dialog.tsx';
import { eventTicketUnitPrice } from './ticket-sale.ts';
import { TicketSaleDialogs } from './ticket-sale-dialogs.tsx';

interface EventTicketsBatchDialogProps {
  onClose: () => void;
  /** None while it is closed. */
  produtos: readonly Produto[];
}

/** Sells tickets of several products. Keep it mounted while it is closed: it remembers the counts of its last opening. */
export function EventTicketsBatchDialog({ onClose, produtos }: EventTicketsBatchDialogProps) {
  const [counts, setCounts] = useState<Counts>({});
  if (produtos.length === 0) return null;
  const lines = produtos.map((produto) => ({ produto, quantidade: counts[produto.id] ?? 1 }));

  function close() {
    setCounts(Object.fromEntries(lines.map(({ produto, quantidade }) => [produto.id, quantidade])));
    onClose();
  }

  return (
    <TicketSaleDialogs
      title="Gerar Fichas em Lote"
      subtitle={counted(produtos.length, 'produto', 'selecionado')}
      lines={lines}
      summary={(sold) => sold.map(soldLine)}
      onClose={close}
    >
      <CountList
        headers={['Produto', 'Qtd. de fichas']}
        produtos={produtos}
        priceText={(produto) => `${formatCurrency(eventTicketUnitPrice(produto))} / ficha`}
        counts={counts}
        onCountChange={(id, count) => setCounts({ ...counts, [id]: count })}
      />
    </TicketSaleDialogs>
  );
}
