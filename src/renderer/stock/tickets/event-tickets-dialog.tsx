import { Minus, Plus } from 'lucide-react';
import { useState } from 'react';
import { formatCurrency } from '../../data/money.ts';
import type { Produto } from '../../products/produto-record.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Fact } from '../../shell/ui/fact-list.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { eventTicketUnitPrice, ticketTotals } from './ticket-sale.ts';
import { TicketSaleDialogs } from './ticket-sale-dialogs.tsx';

const MOST_TICKETS = 99;
const QUICK_COUNTS = [5, 10, 20, 50];

/** Sells tickets of one product. Mounted once per opening. */
export function EventTicketsDialog({ product, onClose }: { product: Produto; onClose: () => void }) {
  const [quantidade, setQuantidade] = useState(1);
  const step = (by: number) => setQuantidade(Math.min(MOST_TICKETS, Math.max(1, quantidade + by)));
  return (
    <TicketSaleDialogs
      title="Gerar Fichas de Evento"
      subtitle={product.nome}
      lines={[{ produto: product, quantidade }]}
      summary={(sold) => (
        <>
          <Fact label="Produto">{product.nome}</Fact>
          <Fact label="Fichas">{ticketTotals(sold).count}</Fact>
        </>
      )}
      onClose={onClose}
    >
      <p className="money mb-4 text-center text-base font-semibold">
        {formatCurrency(eventTicketUnitPrice(product))} / ficha
      </p>
      <fieldset>
        <legend className="w-full text-center font-medium">Quantidade de fichas</legend>
        <div className="mt-2 flex items-center justify-center gap-4">
          <IconButton label="Diminuir" variant="secondary" size="lg" onClick={() => step(-1)}>
            <Minus />
          </IconButton>
          <output className="w-16 text-center text-3xl font-semibold tabular-nums">{quantidade}</output>
          <IconButton label="Aumentar" variant="secondary" size="lg" onClick={() => step(1)}>
            <Plus />
          </IconButton>
        </div>
        <div className="mt-4 grid grid-cols-4 gap-2">
          {QUICK_COUNTS.map((count) => (
            <Button
              key={count}
              aria-pressed={count === quantidade}
              className="aria-pressed:border-accent aria-pressed:bg-accent-soft aria-pressed:text-accent-ink"
              onClick={() => setQuantidade(count)}
            >
              {count}
            </Button>
          ))}
        </div>
      </fieldset>
    </TicketSaleDialogs>
  );
}
