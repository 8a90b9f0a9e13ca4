import { Ban, HandCoins, PackageCheck, Pencil, Wrench } from 'lucide-react';
import { useState } from 'react';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { Button } from '../../shell/ui/button.tsx';
import type { Orcamento } from '../orcamento-record.ts';
import { CancelQuoteDialog, type QuoteCancellation } from './cancel-quote-dialog.tsx';
import { canCancelQuote, isOpenQuote } from './quote-status.ts';

/** What a screen lets its users do to a quote. Those that write tell of their own failure, and answer whether it went well. */
export interface QuoteActions {
  onEditar?: (quote: Orcamento) => void;
  onFaturarNoCaixa?: (quote: Orcamento) => void;
  onConverterParaOS?: (quote: Orcamento) => Promise<boolean>;
  onCancelar?: (quote: Orcamento, cancellation: QuoteCancellation) => Promise<boolean>;
  onMarcarEntregue?: (quote: Orcamento) => Promise<boolean>;
}

/** The actions that the quote's status allows, the one most people take next at the end. */
export function QuoteFooter({ quote, ...actions }: QuoteActions & { quote: Orcamento }) {
  const { onEditar, onFaturarNoCaixa, onConverterParaOS, onCancelar, onMarcarEntregue } = actions;
  const [isActing, setActing] = useState(false);
  const [isAskingToCancel, setAskingToCancel] = useState(false);
  const { numero } = quote;
  const isOpen = isOpenQuote(quote);
  const busy = isActing && 'Processando...';

  async function act(action: () => Promise<boolean>): Promise<boolean> {
    setActing(true);
    return action().finally(() => setActing(false));
  }

  async function cancel(cancellation: QuoteCancellation) {
    if (await act(async () => Boolean(await onCancelar?.(quote, cancellation)))) setAskingToCancel(false);
  }

  return (
    <div className={buttonGrid}>
      {onCancelar && canCancelQuote(quote) && (
        <>
          <Button
            variant="danger-outline"
            icon={<Ban />}
            disabled={isActing}
            className="sm:mr-auto"
            onClick={() => setAskingToCancel(true)}
          >
            Cancelar
          </Button>
          {isAskingToCancel && (
            <CancelQuoteDialog
              quote={quote}
              isCancelling={isActing}
              onConfirm={cancel}
              onClose={() => setAskingToCancel(false)}
            />
          )}
        </>
      )}
      {isOpen && onEditar && (
        <Button icon={<Pencil />} onClick={() => onEditar(quote)}>
          Editar detalhes
        </Button>
      )}
      {isOpen && onConverterParaOS && (
        <ConfirmDialog
          title="Converter para Ordem de Serviço"
          description={`Deseja converter o orçamento ${numero} em Ordem de Serviço? Esta ação não pode ser desfeita.`}
          confirmText="Sim, Converter"
          onConfirm={() => act(() => onConverterParaOS(quote))}
          trigger={
            <Button icon={<Wrench />} busy={busy}>
              Converter para OS
            </Button>
          }
        />
      )}
      {onMarcarEntregue && quote.status === 'emitido' && (
        <ConfirmDialog
          title="Marcar orçamento como entregue"
          description={`Confirma que o orçamento ${numero} foi entregue ao cliente?`}
          confirmText="Sim, Entregue"
          onConfirm={() => act(() => onMarcarEntregue(quote))}
          trigger={
            <Button icon={<PackageCheck />} busy={busy}>
              Entregar
            </Button>
          }
        />
      )}
      {isOpen && onFaturarNoCaixa && (
        <Button variant="primary" icon={<HandCoins />} onClick={() => onFaturarNoCaixa(quote)}>
          Faturar no Caixa
        </Button>
      )}
    </div>
  );
}

/** On phones five buttons below each other would leave little of the quote. */
const buttonGrid =
  'grid grid-cols-2 gap-2 max-sm:[&>button]:h-12 max-sm:[&>button]:px-2 max-sm:[&>button:last-of-type]:order-first max-sm:[&>button:last-of-type]:col-span-2 sm:flex sm:flex-1 sm:flex-wrap sm:justify-end';
