import type { ReactNode } from 'react';
import { formatCurrency } from '../../data/money.ts';
import { Card } from '../../shell/ui/card.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import type { ResumoCaixa } from '../caixa-record.ts';
import { CASH_NAME, cashClosingBalance, depositsNote } from './shift-summary.ts';

interface BalanceCardProps {
  summary: ResumoCaixa;
  isOpen: boolean;
  note: string;
  onNoteChange: (note: string) => void;
  /** The buttons, the main one last. */
  children: ReactNode;
}

/** The balance of a shift, with the note of its closing. */
export function BalanceCard({ summary, isOpen, note, onNoteChange, children }: BalanceCardProps) {
  const balance = cashClosingBalance(summary);
  const balanceName = isOpen ? 'Saldo em Caixa' : 'Saldo Final em Caixa';
  return (
    <Card className="grid gap-x-5 gap-y-3 py-4 max-sm:px-3 lg:grid-cols-[2fr_3fr]">
      <div className="flex min-w-0 flex-col gap-3">
        <h2 className="text-base font-semibold max-sm:px-1">
          {isOpen ? 'Observações do Fechamento' : 'Resumo Final do Fechamento'}
        </h2>
        {isOpen && (
          <TextArea
            aria-label="Observações do Fechamento"
            placeholder="Digite observações sobre o fechamento do caixa..."
            value={note}
            onChange={(event) => onNoteChange(event.target.value)}
            className="flex-1 resize-none"
          />
        )}
        {!isOpen && summary.observacao && (
          <p className="wrap-break-word whitespace-pre-line max-sm:px-1">
            <b className="font-semibold">Observações:</b> {summary.observacao}
          </p>
        )}
      </div>
      <div className="space-y-3">
        <div className="flex flex-wrap items-center justify-between gap-x-4 gap-y-1 rounded-card bg-canvas px-4 py-3">
          <div className="flex-1 basis-48">
            <h3 className="text-base font-semibold">{balanceName}</h3>
            <p className="text-ink-muted">Líquido</p>
            <p className="text-xs text-ink-muted">Valores a prazo, estornados e cancelados não inclusos</p>
          </div>
          <output aria-label={balanceName} className={classes('money text-total', balance < 0 && 'text-danger-ink')}>
            {formatCurrency(balance)}
          </output>
          {summary.dinheiroEmEspecie !== undefined && (
            <p className="basis-full border-t border-line pt-2 text-ink-muted">
              <span className="flex justify-between gap-4">
                {CASH_NAME}
                <b className="money font-semibold text-ink">{formatCurrency(summary.dinheiroEmEspecie)}</b>
              </span>
              <span className="text-xs">{depositsNote(summary)}</span>
            </p>
          )}
        </div>
        <div className="flex flex-col-reverse gap-2 sm:flex-row sm:justify-end">{children}</div>
      </div>
    </Card>
  );
}
