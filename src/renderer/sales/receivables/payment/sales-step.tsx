import { Eye } from 'lucide-react';
import { todaySaoPaulo } from '../../../data/days.ts';
import { formatCentavos } from '../../../data/money.ts';
import { Badge } from '../../../shell/ui/badge.tsx';
import { classes } from '../../../shell/ui/classes.ts';
import { Checkbox } from '../../../shell/ui/fields/checkbox.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { formatSaleDateTime } from '../../sale-date-time.ts';
import { formatIsoDateBr } from '../due-date.ts';
import { dueWarning, type OwedSale, type PendingPaymentEntry, totalOf } from './pending-entries.ts';

interface SalesStepProps {
  owed: readonly OwedSale[];
  /** Keys of entries. */
  selected: ReadonlySet<string>;
  onSelect: (keys: ReadonlySet<string>) => void;
  onShowSale: (saleId: string) => void;
}

export function SalesStep({ owed, selected, onSelect, onShowSale }: SalesStepProps) {
  const entries = owed.flatMap((sale) => sale.entries);
  const picked = entries.filter(({ key }) => selected.has(key));
  const tick: Tick = ({ key }) => ({
    checked: selected.has(key),
    onCheckedChange: (on) => onSelect(new Set(on ? [...selected, key] : [...selected].filter((one) => one !== key))),
  });

  return (
    <div className="-my-5 flex min-h-[calc(100%+2.5rem)] flex-col pt-2">
      <Checkbox
        className="self-start px-4 font-medium"
        checked={picked.length === entries.length || (picked.length > 0 && 'mixed')}
        onCheckedChange={(on) => onSelect(new Set(on ? entries.map(({ key }) => key) : []))}
      >
        Selecionar todos ({picked.length}/{entries.length})
      </Checkbox>
      <div className="flex-1 space-y-2 pb-3">
        {owed.map((one) => (
          <SaleCard key={one.sale.id} owed={one} tick={tick} onShow={() => onShowSale(one.sale.id)} />
        ))}
      </div>
      <div
        role="status"
        className="edge-to-edge sticky -bottom-5 flex flex-wrap items-baseline justify-between gap-x-4 bg-canvas py-2.5 text-ink-muted"
      >
        <span>
          {picked.length} {picked.length === 1 ? 'selecionada' : 'selecionadas'}
        </span>
        <span>
          Total com encargos: <b className="money text-xl font-semibold text-ink">{formatCentavos(totalOf(picked))}</b>
        </span>
      </div>
    </div>
  );
}

type Tick = (entry: PendingPaymentEntry) => { checked: boolean; onCheckedChange: (checked: boolean) => void };

function SaleCard({ owed, tick, onShow }: { owed: OwedSale; tick: Tick; onShow: () => void }) {
  const { sale, entries } = owed;
  const whole = entries.find(({ pagamentoId }) => !pagamentoId);
  return (
    <article
      aria-label={`Venda #${sale.numero_venda}`}
      className={classes(
        'overflow-hidden rounded-card border transition-colors',
        whole && tick(whole).checked ? 'border-accent bg-accent-soft' : 'border-line-strong',
      )}
    >
      <div className="flex items-center pr-2">
        {whole ? (
          <Checkbox {...tick(whole)} className="min-w-0 flex-1 gap-3 py-2.5 pl-4 -outline-offset-2">
            <SaleSummary owed={owed} />
          </Checkbox>
        ) : (
          <div className="min-w-0 flex-1 py-2.5 pl-4">
            <SaleSummary owed={owed} />
          </div>
        )}
        <IconButton label="Ver detalhes da venda" onClick={onShow}>
          <Eye />
        </IconButton>
      </div>
      {!whole &&
        entries.map((entry) => (
          <Checkbox
            key={entry.key}
            {...tick(entry)}
            className="w-full gap-3 border-t border-line px-4 py-1 -outline-offset-2 hover:bg-canvas aria-checked:bg-accent-soft"
          >
            <span className="flex flex-1 flex-wrap gap-x-3">
              <span className="font-medium">{entry.parcelaLabel}</span>
              <span className="text-ink-muted">
                Vencimento: {entry.prazoPagamento ? formatIsoDateBr(entry.prazoPagamento) : 'Sem vencimento'}
              </span>
            </span>
            <span className="money font-semibold">{formatCentavos(entry.valorCentavos)}</span>
          </Checkbox>
        ))}
    </article>
  );
}

function SaleSummary({ owed }: { owed: OwedSale }) {
  const { sale, debt, entries } = owed;
  const due = dueWarning(owed, todaySaoPaulo());
  return (
    <span className="block min-w-0 space-y-0.5">
      <span className="flex flex-wrap items-center gap-x-2 gap-y-1">
        <span className="text-base font-semibold">Venda #{sale.numero_venda}</span>
        {entries.length > 1 && <Badge>{entries.length} parcelas pendentes</Badge>}
        {due && (
          <Badge tone={due.tone} title={due.title}>
            {due.label}
          </Badge>
        )}
      </span>
      <span className="block text-ink-muted">
        {formatSaleDateTime(sale.dataCriacao, '')} | Pendente:{' '}
        <b className="money font-semibold text-ink">{formatCentavos(debt.totalAtualizadoCentavos)}</b>
      </span>
      {debt.jurosCentavos + debt.multaCentavos > 0 && (
        <span className="block text-xs font-medium text-warning-ink">
          Encargos: juros {formatCentavos(debt.jurosCentavos)} + multa {formatCentavos(debt.multaCentavos)}
        </span>
      )}
    </span>
  );
}
