import { useQuery } from '@tanstack/react-query';
import { HandCoins, Send, Wallet } from 'lucide-react';
import { clienteQuery } from '../../customers/clientes.ts';
import { formatCentavos, formatCurrency } from '../../data/money.ts';
import { Notice } from '../../shell/ui/notice.tsx';
import { useUnsentCount } from '../ordering/unsent-lines.ts';
import { unsentText } from '../ordering/unsent-notice.tsx';
import { overpaidCentavos } from './bill.ts';
import { ReadFailure } from './read-failure.tsx';
import type { ReadBill } from './use-bill-sources.ts';

/** What the cashier should know before taking money. */
export function BillNotices({ sources }: { sources: ReadBill }) {
  const { comanda, summary } = sources;
  return (
    <>
      <UnsentLines comandaIds={comanda.comandaIds ?? [comanda.id]} />
      {comanda.cliente_id && <StoreCredit clienteId={comanda.cliente_id} />}
      {summary && summary.soma_paga_centavos > 0 && (
        <Notice>
          Já recebido via divisão de conta: <span className="money">{formatCentavos(summary.soma_paga_centavos)}</span>
          {summary.saldo_restante_centavos > 0 && (
            <p className="text-xs font-normal">Falta cobrar apenas o saldo restante.</p>
          )}
        </Notice>
      )}
      {summary && overpaidCentavos(summary) > 0 && (
        <Notice tone="warning" icon={<HandCoins />}>
          Devolva <span className="money">{formatCentavos(overpaidCentavos(summary))}</span> em dinheiro ao cliente ao
          finalizar.
          <p className="text-xs font-normal">A conta ficou menor do que o valor já pago.</p>
        </Notice>
      )}
      {sources.haveSettingsFailed && (
        <ReadFailure onRetry={sources.retry}>Não foi possível consultar o couvert e a taxa de serviço.</ReadFailure>
      )}
    </>
  );
}

function UnsentLines({ comandaIds }: { comandaIds: readonly string[] }) {
  const count = useUnsentCount(comandaIds);
  if (count === 0) return null;
  return (
    <Notice tone="warning" icon={<Send />}>
      {unsentText(count)}
      <p className="text-xs font-normal">O que foi escolhido e não enviado fica fora desta conta.</p>
    </Notice>
  );
}

function StoreCredit({ clienteId }: { clienteId: string }) {
  const { data: cliente } = useQuery(clienteQuery(clienteId));
  if (!cliente || !(cliente.saldo_credito > 0)) return null;
  return (
    <Notice tone="success" icon={<Wallet />}>
      <p className="flex justify-between gap-3">
        {cliente.nome || 'Cliente'} tem crédito disponível
        <span className="money font-semibold">{formatCurrency(cliente.saldo_credito)}</span>
      </p>
    </Notice>
  );
}
