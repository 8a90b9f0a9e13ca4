/*
 * Shows the service or product lines a member can be paid for, each with a tick, and the sum of
 * the ticked ones. Which lines are ticked is kept by the caller: `Ticks` reads and flips it, and
 * the new sum has to come back as `centavos`. Table and card carry the same facts and share `Tick`
 * and `itemTitle`. `Tick`, `SelectedTotal` and `itemTitle` are exported for use beyond this
 * section.
 */
import type { ReactNode } from 'react';
import { formatCentavos, formatDecimal2 } from '../../data/money.ts';
import { formatTrimmedDecimal } from '../../data/numbers.ts';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import type { ItemComissao } from '../comissao-record.ts';
import { FoldSection } from '../fold-section.tsx';
import { type LineColumn, LineTable } from '../line-table.tsx';
import { formatMomentDay } from '../payment-dates.ts';

/** Which lines and advances are paid now. */
export interface Ticks {
  /**
   * Read on each render for each line, so it should be a cheap lookup.
   */
  has: (id: string) => boolean;
  /**
   * Flips the current state instead of setting one, so two calls for the same id cancel out.
   */
  toggle: (id: string) => void;
}

/** Of a registered service its name, of anything else what the sale says. */
export function itemTitle({ servico_id, nome, descricao }: ItemComissao): string {
  // The id decides, not which text is filled: a registered service with an empty `nome` gives "-",
  // even if `descricao` has text.
  return (servico_id ? nome : descricao) || '-';
}

interface PayableSectionProps {
  /**
   * Chooses the wording of titles and dates; it does not filter `items`, which must already be of
   * this kind.
   */
  kind: 'servico' | 'produto';
  icon: ReactNode;
  /**
   * All lines on offer, ticked or not.
   */
  items: readonly ItemComissao[];
  /** Of the ticked ones. */
  centavos: number;
  ticks: Ticks;
}

/**
 * With no items the table is left out, but the section and its total remain. The seven tracks in
 * `widths` match the seven columns of `itemColumns`, in the same order.
 */
export function PayableSection({ kind, icon, items, centavos, ticks }: PayableSectionProps) {
  return (
    <FoldSection
      icon={icon}
      title={kind === 'servico' ? 'Comissões de serviços' : 'Comissões de produtos'}
      amount={formatCentavos(centavos)}
    >
      {items.length > 0 && (
        <LineTable
          rows={items}
          widths="grid-cols-[4.5rem_minmax(0,3fr)_minmax(0,2fr)_5.5rem_minmax(0,1.5fr)_3rem_6rem]"
          columns={itemColumns(ticks)}
          card={(item) => <ItemCard kind={kind} item={item} ticks={ticks} />}
        />
      )}
      <SelectedTotal centavos={centavos} />
    </FoldSection>
  );
}

/**
 * Prints the sum it is given, so the caller must keep it in step with the ticks.
 */
export function SelectedTotal({ centavos }: { centavos: number }) {
  return <p className="pt-3 text-right font-semibold tabular-nums">Total selecionado: {formatCentavos(centavos)}</p>;
}

/**
 * Built anew on each render because the first column closes over `ticks`; a list made once would
 * go on showing the old ticks.
 */
function itemColumns(ticks: Ticks): LineColumn<ItemComissao>[] {
  return [
    {
      title: 'Pagar agora',
      // The item's title is part of the label, so a screen reader can tell one box from the next
      // in a column without visible text.
      cell: (item) => <Tick ticks={ticks} id={item.id} label={`Pagar agora: ${itemTitle(item)}`} />,
    },
    { title: 'Descrição', isName: true, cell: itemTitle },
    { title: 'Cliente', cell: ({ cliente_nome }) => cliente_nome || '-' },
    { title: 'Data', cell: ({ data }) => formatMomentDay(data) },
    { title: 'Pagamento', cell: ({ pagamento }) => pagamento || '-' },
    { title: '%', cell: ({ percentual }) => formatTrimmedDecimal(percentual) },
    { title: 'Valor', isAmount: true, cell: ({ valor }) => formatDecimal2(valor) },
  ];
}

/**
 * The narrow form of a row. Having no column titles, it names each value in words, and a missing
 * form of payment reads "Não informado" where the table has a dash.
 */
function ItemCard({ kind, item, ticks }: { kind: PayableSectionProps['kind']; item: ItemComissao; ticks: Ticks }) {
  return (
    <div className="flex items-start gap-1">
      <Tick ticks={ticks} id={item.id} label={`Pagar agora: ${itemTitle(item)}`} />
      <div className="min-w-0 flex-1">
        <p className="flex justify-between gap-3 font-medium">
          <span className="wrap-anywhere">{itemTitle(item)}</span>
          <span className="money font-semibold">R$ {formatDecimal2(item.valor)}</span>
        </p>
        <p className="text-xs text-ink-muted">
          {kind === 'servico' ? 'Data do serviço' : 'Data do produto'}: {formatMomentDay(item.data)}
        </p>
        <p className="text-xs text-ink-muted">Pagamento: {item.pagamento || 'Não informado'}</p>
        <p className="text-xs text-ink-muted">{formatTrimmedDecimal(item.percentual)}% de comissão</p>
        <p className="text-xs text-ink-muted">Cliente: {item.cliente_nome || '-'}</p>
      </div>
    </div>
  );
}

interface TickProps {
  ticks: Ticks;
  id: string;
  label: string;
  /**
   * Optional, as table and card pass none and rely on `label` for the name of the box.
   */
  children?: ReactNode;
}

/**
 * Controlled from outside: the box shows what `ticks.has` says and ignores the value reported by
 * the change. If the caller doesn't render again after `toggle`, the box stays as it was.
 */
export function Tick({ ticks, id, label, children }: TickProps) {
  return (
    <Checkbox data-row aria-label={label} checked={ticks.has(id)} onCheckedChange={() => ticks.toggle(id)}>
      {children}
    </Checkbox>
  );
}
