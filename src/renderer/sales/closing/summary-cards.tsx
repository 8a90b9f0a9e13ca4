/*
 * Lays out a shift's totals as tiles in two cards, one for the general figures and one for the
 * payment methods. Some tiles carry a button that sets the shared `detail` state, and that state
 * decides which dialog is mounted below the cards. Amounts come from the summary, except for the
 * debts and the drawer's net, which are added up from their lists. The dialogs get the summary's
 * period, or the same drawer list that the cash tile used.
 */
import { ArrowDown, ArrowUp, Eye, HandCoins, LockOpen, Percent, ShoppingCart, Wallet } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { formatCurrency } from '../../data/money.ts';
import { PaymentMethodIcon } from '../../shell/payment-method-icon.tsx';
import { Card } from '../../shell/ui/card.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import type { ResumoCaixa, VendaPorFormaPagamento } from '../caixa-record.ts';
import { CashInDrawerDialog } from './details/cash-in-drawer-dialog.tsx';
import { CashMovementsDialog } from './details/cash-movements-dialog.tsx';
import { DebtsReceivedDialog } from './details/debts-received-dialog.tsx';
import { SalesByPaymentMethodDialog } from './details/sales-by-payment-method-dialog.tsx';
import { debtsReceived, drawerTotals, summaryDay } from './shift-summary.ts';

/**
 * 'entrada' and 'saida' are also passed on as the movements dialog's `filtroTipo`, so they can't
 * be renamed here alone.
 */
type Detail = 'debts' | 'entrada' | 'saida' | 'drawer' | 'prazo';

/** A shift's totals, and the dialogs that show what stands behind them. */
export function SummaryCards({ summary, isOpen }: { summary: ResumoCaixa; isOpen: boolean }) {
  // One value for all the dialogs, so two can't be open at once; null means none.
  const [detail, setDetail] = useState<Detail | null>(null);
  const { periodo, dinheiroGavetaDetalhes: drawer } = summary;
  // A missing list adds up to 0, and the tile then offers no button, as there is nothing to list.
  const debts = debtsReceived(summary);
  // Pairs a button's label with the handler that opens its dialog, in the shape that `Tile` takes
  // as `view`.
  const view = (shown: Detail, title: string) => ({ title, onClick: () => setDetail(shown) });
  const close = () => setDetail(null);

  // Cash is the special case: its tile tells what stayed in the drawer, not what was sold. Other
  // methods show their total and number of sales, and just 'prazo' gets a button; for the rest
  // `onCredit` is false.
  function methodFigure({ codigo, nome, total, quantidade }: VendaPorFormaPagamento): Figure {
    if (codigo !== 'dinheiro') {
      const onCredit = codigo === 'prazo' && view('prazo', 'Ver vendas a prazo');
      return { label: nome, reais: total, line: `${quantidade} vendas`, view: onCredit };
    }
    // An empty drawer list still counts as a list and gives 0; the method's total stands in when
    // there is no list. Payments with a net of 55.8, 10.1 and -5 show 60.9.
    return {
      label: `${nome || 'Dinheiro'} (Gaveta)`,
      reais: Array.isArray(drawer) ? drawerTotals(drawer).net : total,
      line: 'Líquido após troco',
      view: view('drawer', 'Ver entradas, trocos e líquido na gaveta'),
    };
  }

  // A dialog is mounted only while its detail is chosen, so closing it discards its state. The
  // movements dialog gets the day as yyyy-mm-dd through `summaryDay`, while the credit sales
  // dialog takes `summary.data` in the form it came.
  return (
    <>
      <TileCard title="Resumo Geral">
        <Tile icon={<LockOpen />} label="Valor de Abertura" reais={summary.valorAbertura} line="Dinheiro na gaveta" />
        <Tile
          icon={<ShoppingCart />}
          label="Vendas Pagas"
          reais={summary.totalVendas}
          line={`${summary.quantidadeVendas ?? 0} vendas`}
        />
        <Tile
          icon={<HandCoins />}
          label="Recebido de Dívidas"
          reais={debts}
          line={`${summary.quantidadeDeRecebimentos ?? 0} recebimentos`}
          view={debts > 0 && view('debts', 'Ver dívidas recebidas')}
        />
        <Tile icon={<Wallet />} label="Cargas de Crédito" reais={summary.cargasCredito} />
        <Tile
          icon={<ArrowUp className="text-success-ink" />}
          label="Entradas de Caixa"
          reais={summary.totalEntradas}
          view={view('entrada', 'Ver histórico de reforços')}
        />
        <Tile
          icon={<ArrowDown className="text-danger-ink" />}
          label="Saídas de Caixa"
          reais={summary.totalSaidas}
          view={view('saida', 'Ver histórico de retiradas')}
        />
        <Tile icon={<Percent />} label="Taxas" reais={summary.totalTaxas} />
      </TileCard>
      <TileCard title="Vendas por Forma de Pagamento">
        {summary.vendasPorFormaPagamento?.map((method) => (
          <Tile
            key={method.codigo}
            icon={<PaymentMethodIcon iconClass={method.icone || 'fa-credit-card'} />}
            {...methodFigure(method)}
          />
        ))}
        {!summary.vendasPorFormaPagamento?.length && (
          <p className="col-span-full text-ink-muted">Nenhuma venda encontrada</p>
        )}
      </TileCard>

      {detail === 'debts' && <DebtsReceivedDialog periodo={periodo} onClose={close} />}
      {(detail === 'entrada' || detail === 'saida') && (
        <CashMovementsDialog
          isOpen
          filtroTipo={detail}
          periodo={periodo}
          date={summaryDay(summary.data)}
          onClose={close}
        />
      )}
      {detail === 'drawer' && <CashInDrawerDialog detalhes={drawer ?? []} onClose={close} />}
      {detail === 'prazo' && (
        <SalesByPaymentMethodDialog
          formaPagamento="prazo"
          data={summary.data}
          periodo={periodo}
          caixaAberto={isOpen}
          responsavelVendaId={summary.responsavelVendaId}
          onClose={close}
        />
      )}
    </>
  );
}

/**
 * The title serves both as the visible heading and as the card's accessible name. The grid goes up
 * to seven columns, which puts the seven general tiles in one row on wide screens.
 */
function TileCard({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Card aria-label={title} className="py-4 max-sm:px-3">
      <h2 className="mb-3 text-base font-semibold max-sm:px-1">{title}</h2>
      <div className="grid grid-cols-2 gap-2 md:grid-cols-4 xl:grid-cols-7">{children}</div>
    </Card>
  );
}

/**
 * What a tile shows, apart from its icon. `methodFigure` returns this shape so that it can be
 * spread straight into `Tile`.
 */
interface Figure {
  label: string;
  /**
   * Undefined is shown as 0.
   */
  reais: number | undefined;
  line?: string;
  /** Opens what stands behind the amount. */
  view?: { title: string; onClick: () => void } | false;
}

/**
 * The paragraph for `line` is rendered even without text, and its minimum height keeps such tiles
 * as tall as their neighbours. The button is positioned against the article, which must therefore
 * stay `relative`. A label too long for the tile is cut, and its `title` holds the full text.
 */
function Tile({ icon, label, reais, line, view }: Figure & { icon: ReactNode }) {
  return (
    <article aria-label={label} className="relative rounded-card bg-canvas p-3">
      <h3 className="flex items-center gap-1.5 text-xs font-medium text-ink-muted [&>svg]:size-4 [&>svg]:shrink-0">
        {icon}
        <span className="truncate" title={label}>
          {label}
        </span>
      </h3>
      <p className="money mt-1 text-xl font-semibold">{formatCurrency(reais ?? 0)}</p>
      <p className="mt-1 min-h-4 text-xs text-ink-muted">{line}</p>
      {view && (
        <IconButton label={view.title} onClick={view.onClick} className="absolute right-0 bottom-0 text-accent">
          <Eye />
        </IconButton>
      )}
    </article>
  );
}
