/*
 * Draws the expense breakdown of an analysed period as a grid of cards for bills, salaries,
 * commissions, payment fees and vouchers. ExpenseCards takes the parts out of the analysis and
 * hands each card its total, its count text and a function that builds the matching list.
 * ExpenseCard adds the count, the button or the empty note, and the open state of its dialog to
 * the plain CardFrame. The fees card uses CardFrame directly, since its rows fit on the card and
 * no dialog stands behind them.
 */
import { Banknote, CreditCard, HandCoins, type LucideIcon, Receipt, Ticket, Users } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { formatCurrency } from '../../data/money.ts';
import { Button } from '../../shell/ui/button.tsx';
import type { AnaliseOperacional } from '../dashboard-record.ts';
import { counted } from './analysis-texts.ts';
import { BillList, CommissionList, SalaryList, VoucherList } from './expense-lists.tsx';

/** Where the money went, each kind with the list behind its total. */
export function ExpenseCards({ analise }: { analise: AnaliseOperacional }) {
  // Any of these parts may be missing, so the reads below use ?. and pass an undefined total on to
  // the card.
  const { contasPagas, salarios, comissoes, taxasCartao, vales } = analise;
  // Feeds both the processed sum and the rows of the fees card, so a payment method added here
  // appears in both. The label is also the React key and has to stay distinct.
  const fees = [
    ['Crédito:', taxasCartao?.credito],
    ['Débito:', taxasCartao?.debito],
    ['PIX:', taxasCartao?.pix],
  ] as const;
  // A method without data adds 0: 1000 on credit, no debit and 250 by PIX give 1250. The card
  // shows this sum only when the fee total is above 0.
  const processed = fees.reduce((sum, [, fee]) => sum + (fee?.totalValor ?? 0), 0);
  // The commission card counts the rows themselves, one for each collaborator, where the other
  // lists bring a count of their own.
  const commissioned = comissoes?.detalhes?.length ?? 0;
  return (
    <section className="flex flex-col gap-3">
      <h3 className="text-base font-semibold">Detalhamento de Despesas</h3>
      <div className="grid gap-4 sm:grid-cols-2 xl:grid-cols-5">
        <ExpenseCard
          title="Contas que Você Pagou"
          icon={Receipt}
          totalLabel="Total gasto com contas:"
          total={contasPagas?.totalDespesas}
          count={`${counted(contasPagas?.count, 'conta paga', 'contas pagas')} no período`}
          hasList={Boolean(contasPagas?.detalhes?.length)}
          empty="Nenhuma conta paga no período"
          list={(onClose) => <BillList contas={contasPagas} onClose={onClose} />}
        />
        <ExpenseCard
          title="Salários Pagos"
          icon={Users}
          totalLabel="Total gasto com salários:"
          total={salarios?.total}
          count={`${counted(salarios?.count, 'salário pago', 'salários pagos')} no período`}
          hasList={Boolean(salarios?.detalhes?.length)}
          empty="Nenhum salário pago no período"
          list={(onClose) => <SalaryList salarios={salarios} onClose={onClose} />}
        />
        <ExpenseCard
          title="Comissões Pagas"
          icon={HandCoins}
          totalLabel="Total gasto com comissões:"
          total={comissoes?.total}
          count={`${counted(commissioned, 'colaborador', 'colaboradores')} com comissão no período`}
          hasList={commissioned > 0}
          empty="Nenhuma comissão no período"
          list={(onClose) => <CommissionList comissoes={comissoes} onClose={onClose} />}
        />
        <CardFrame
          title="Taxas de Pagamento"
          icon={CreditCard}
          totalLabel="Total de taxas:"
          total={taxasCartao?.totalTaxas}
        >
          <dl className="space-y-1 text-xs">
            {fees.map(([label, fee]) => (
              <div key={label} className="flex justify-between gap-2">
                <dt className="text-ink-muted">{label}</dt>
                <dd className="money font-medium">{formatCurrency(fee?.totalTaxa)}</dd>
              </div>
            ))}
          </dl>
          {(taxasCartao?.totalTaxas ?? 0) > 0 && (
            <p className="mt-auto border-t border-line pt-2 text-xs text-ink-muted">
              Valor total processado: <span className="money font-medium text-ink">{formatCurrency(processed)}</span>
            </p>
          )}
        </CardFrame>
        <ExpenseCard
          title="Vales Emitidos"
          icon={Ticket}
          totalLabel="Total em vales:"
          total={vales?.total}
          count={`${counted(vales?.count, 'vale emitido', 'vales emitidos')} no período`}
          hasList={Boolean(vales?.detalhes?.length)}
          empty="Nenhum vale emitido no período"
          list={(onClose) => <VoucherList vales={vales} onClose={onClose} />}
        />
      </div>
    </section>
  );
}

interface CardFrameProps {
  title: string;
  icon: LucideIcon;
  totalLabel: string;
  /**
   * Undefined when the analysis lacks the part; it reaches formatCurrency as it is.
   */
  total: number | undefined;
  children: ReactNode;
}

/**
 * The title is both the visible heading and the accessible name of the section. The icon is
 * renamed to Icon because JSX reads a lowercase tag as an HTML element.
 */
function CardFrame({ title, icon: Icon, totalLabel, total, children }: CardFrameProps) {
  return (
    <section aria-label={title} className="flex min-w-0 flex-col gap-2 rounded-card bg-surface p-4 shadow-card">
      <h4 className="flex items-center gap-2 font-semibold">
        <Icon aria-hidden className="size-4 shrink-0 text-ink-muted" />
        {title}
      </h4>
      <p className="text-xs text-ink-muted">
        {totalLabel}
        <span className="money block text-lg font-semibold text-ink">{formatCurrency(total)}</span>
      </p>
      {children}
    </section>
  );
}

interface ExpenseCardProps extends Omit<CardFrameProps, 'children'> {
  count: string;
  /**
   * Taken from the rows and not from the count, so the button appears only when the dialog has
   * something to list.
   */
  hasList: boolean;
  empty: string;
  /**
   * A function and not a node: the dialog is built only while it is open, and receives the
   * callback that closes it.
   */
  list: (onClose: () => void) => ReactNode;
}

function ExpenseCard({ count, hasList, empty, list, ...frame }: ExpenseCardProps) {
  // Held by each card for itself; setting it to false unmounts the dialog.
  const [isOpen, setOpen] = useState(false);
  return (
    <CardFrame {...frame}>
      <p className="text-xs text-ink-muted">{count}</p>
      {hasList ? (
        <Button className="mt-auto w-full" onClick={() => setOpen(true)}>
          Ver lista completa
        </Button>
      ) : (
        <p className="mt-auto flex min-h-10 items-center gap-2 text-xs text-ink-faint">
          <Banknote aria-hidden className="size-4 shrink-0" />
          {empty}
        </p>
      )}
      {isOpen && list(() => setOpen(false))}
    </CardFrame>
  );
}
