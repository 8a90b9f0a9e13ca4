/*
 * Turns closed comandas and their sales into totals, and lets the user go from a summary down to
 * the entries of one group. `DaySalesTab` first drops the comandas whose sale no longer stands;
 * the groups, the day's total and the count all come from what is left. The place reached is not
 * kept here: `view` comes from the parent, and a press hands a changed copy to `onViewChange`.
 * `Groups` chooses the screen from that view, testing the deepest level first. Services and
 * products end in a table, payments in rows that open their comanda.
 */
import { useQuery } from '@tanstack/react-query';
import { ChevronLeft, ChevronRight, Printer, ReceiptText } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { capitalizeWords } from '../../customers/form/capitalize-words.ts';
import { phoneText } from '../../customers/picker/picker-texts.ts';
import { formasPagamentoQuery } from '../../data/company/formas-pagamento.ts';
import { formatCentavos } from '../../data/money.ts';
import { paymentLabel } from '../../sales/payment-label.ts';
import type { useManySales } from '../../sales/use-many-sales.ts';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { Loading } from '../../shell/ui/loading.tsx';
import { pressableRowClasses } from '../../shell/ui/tables/row-keys.ts';
import { Cell, HeadCell, Table, TableHead, TableRow } from '../../shell/ui/tables/table.tsx';
import { ViewSwitch } from '../../shell/ui/view-switch.tsx';
import type { Agendamento } from '../agendamento-record.ts';
import { appointmentCentavos } from './day-comandas.ts';
import { printDaySales } from './print-day-sales.ts';
import { type DaySales, daySales, type SalesGroup, standingSales, totalCentavos } from './sales-groups.ts';
import { onDayText, type SalesView, SUMMARY } from './sales-view.ts';

interface DaySalesTabProps {
  /** The appointments whose comandas are closed. */
  concluded: readonly Agendamento[];
  /**
   * Holds the sales read so far by sale id, along with the loading state, the failed reads and the
   * retry for them.
   */
  sales: ReturnType<typeof useManySales>;
  day: string;
  view: SalesView;
  onViewChange: (view: SalesView) => void;
  onOpen: (agendamento: Agendamento) => void;
}

/** What the closed comandas brought: by service, by product and by payment method. */
export function DaySalesTab({ concluded: closed, sales, day, view, onViewChange, onOpen }: DaySalesTabProps) {
  // Until the payment methods are read the list is empty, and labels are made without them.
  const { data: formas = [] } = useQuery(formasPagamentoQuery());
  const [isPrinting, setPrinting] = useState(false);
  // Must come before the sums below. If one sale was refunded and another approved, just the
  // second goes into the groups, the total and the count.
  const concluded = standingSales(closed, sales.sales);
  // The label made here becomes the group's name, which is also what `view.nome` holds when a
  // payment group is open.
  const groups = daySales(concluded, sales.sales, (code) => capitalizeWords(paymentLabel(code, formas)));
  // Adds up what the appointments themselves cost, not the lines or payments of their sales: 50,
  // 20 and 50 reais make 12000 centavos. It therefore doesn't wait for the sales to be read.
  const dayTotal = concluded.reduce((sum, agendamento) => sum + appointmentCentavos(agendamento), 0);
  // Works on the text alone, '2026-03-10' giving '10/03/2026', so no time zone can move the day.
  const dayText = day ? day.split('-').reverse().join('/') : 'Todas as datas';
  // With no list open, as in the summary, the card falls back to the day's total.
  const card = {
    servicos: { title: 'Total em serviços', centavos: totalCentavos(groups.servicos) },
    produtos: { title: 'Total em produtos', centavos: totalCentavos(groups.produtos) },
    pagamentos: { title: 'Total em vendas', centavos: dayTotal },
  }[view.list ?? 'pagamentos'];

  // The button that calls this is disabled while sales load, because `groups.pagamentos` would
  // still lack the payments of those not read yet.
  async function print() {
    setPrinting(true);
    await printDaySales({ dayText, totalCentavos: dayTotal, count: concluded.length, payments: groups.pagamentos });
    setPrinting(false);
  }

  return (
    <div className="space-y-4">
      <section aria-label={card.title} className="rounded-card bg-canvas p-5">
        <h3 className="font-medium text-ink-muted">{card.title}</h3>
        <p className="money text-3xl font-semibold">{formatCentavos(card.centavos)}</p>
        <p className="text-ink-muted">
          {concluded.length} venda(s){onDayText(day)}
        </p>
      </section>
      <div className="flex flex-wrap items-center justify-between gap-2">
        <ViewSwitch
          label="Ver vendas"
          choices={[
            { value: 'item', label: 'Por item' },
            { value: 'pagamento', label: 'Por pagamento' },
          ]}
          value={view.mode}
          onValueChange={(mode) => onViewChange({ ...SUMMARY, mode })}
        />
        {view.mode === 'pagamento' && (
          <Button icon={<Printer />} busy={isPrinting && 'Imprimindo...'} disabled={sales.isLoading} onClick={print}>
            Imprimir
          </Button>
        )}
      </div>
      <FailedReadNotice query={{ isError: sales.failed.size > 0, isFetching: sales.isLoading, refetch: sales.retry }}>
        Não foi possível carregar todas as vendas: faltam produtos e pagamentos.
      </FailedReadNotice>
      {concluded.length === 0 ? (
        <EmptyState icon={<ReceiptText />} title={`Nenhuma venda concluída${day && ` em ${dayText}`}.`} />
      ) : (
        <div className="space-y-2">
          <Groups groups={groups} isLoading={sales.isLoading} view={view} onViewChange={onViewChange} onOpen={onOpen} />
        </div>
      )}
    </div>
  );
}

interface GroupsProps extends Pick<DaySalesTabProps, 'view' | 'onViewChange' | 'onOpen'> {
  groups: DaySales;
  /**
   * While true, products and payments show a loading text. Services are shown at once, since a
   * sale not yet read counts by its appointment.
   */
  isLoading: boolean;
}

function Groups({ groups, isLoading, view, onViewChange, onOpen }: GroupsProps) {
  const { mode, list, nome } = view;
  // Gives back a click handler instead of acting at once. The changes are laid over the current
  // view, so `open({ nome })` keeps both mode and list.
  const open = (changes: Partial<SalesView>) => () => onViewChange({ ...view, ...changes });

  // Tested first, as a group can be open in either mode. The comparison with null, rather than a
  // test for truth, lets a group with an empty name open too.
  if (list && nome !== null) {
    // Looked up by name on each render, so its entries follow newly read sales. If no group has
    // that name any more, the back link alone remains.
    const group = groups[list].find((one) => one.nome === nome);
    // Going back undoes what opening did: payment mode set list and name together, so both are
    // cleared, while item mode returns to the list it came from.
    return (
      <>
        <BackLink onClick={open({ nome: null, list: mode === 'pagamento' ? null : list })} />
        {group &&
          (list === 'pagamentos' ? <Payments group={group} onOpen={onOpen} /> : <Sold group={group} list={list} />)}
      </>
    );
  }
  // From here on no group is open. Payment mode has no summary level; its groups are the top
  // screen.
  if (mode === 'pagamento') {
    if (isLoading) return <Loading>Carregando pagamentos...</Loading>;
    if (groups.pagamentos.length === 0) return <p className="text-ink-muted">Nenhum pagamento encontrado.</p>;
    return groups.pagamentos.map((group) => (
      <GroupButton
        key={group.nome}
        {...group}
        noun="pagamento(s)"
        onClick={open({ list: 'pagamentos', nome: group.nome })}
      />
    ));
  }
  // Item mode with a list chosen: one button for each service or product, and a link back to the
  // summary.
  if (list) {
    return (
      <>
        <BackLink onClick={open({ list: null })} />
        {list === 'produtos' && groups.produtos.length === 0 && (
          <p className="text-ink-muted">Nenhum produto encontrado nas vendas.</p>
        )}
        {groups[list].map((group) => (
          <GroupButton
            key={group.nome}
            {...group}
            noun={list === 'produtos' ? 'un.' : 'venda(s)'}
            onClick={open({ nome: group.nome })}
          />
        ))}
      </>
    );
  }
  // The quantity here is the number of groups, not of things sold: 'Corte' with 8000 and 'Barba'
  // with 2550 give 2 and 10550.
  const summary = (groupsOfKind: readonly SalesGroup[]) => ({
    quantidade: groupsOfKind.length,
    totalCentavos: totalCentavos(groupsOfKind),
  });
  return (
    <>
      <GroupButton
        nome="Por serviço"
        noun="serviço(s)"
        {...summary(groups.servicos)}
        onClick={open({ list: 'servicos' })}
      />
      {isLoading ? (
        <Loading>Carregando produtos...</Loading>
      ) : (
        <GroupButton
          nome="Por produto"
          noun="produto(s)"
          {...summary(groups.produtos)}
          onClick={open({ list: 'produtos' })}
        />
      )}
    </>
  );
}

function BackLink({ onClick }: { onClick: () => void }) {
  return (
    <Button variant="quiet" icon={<ChevronLeft />} onClick={onClick}>
      Voltar
    </Button>
  );
}

/**
 * Leaves out `entries`, so that the summary, which has just a count and a total, can use the same
 * button as a real group.
 */
interface GroupButtonProps extends Omit<SalesGroup, 'entries'> {
  noun: string;
  onClick: () => void;
}

/**
 * `totalCentavos` is renamed because the imported function has that name.
 */
function GroupButton({ nome, quantidade, totalCentavos: centavos, noun, onClick }: GroupButtonProps) {
  return (
    <RowButton name={nome} note={`${quantidade} ${noun}`} centavos={centavos} onClick={onClick}>
      <ChevronRight className="size-4 text-ink-muted" />
    </RowButton>
  );
}

function Payments({ group, onOpen }: { group: SalesGroup; onOpen: (agendamento: Agendamento) => void }) {
  // One sale can have several payments in a group, such as 10 and 20 in cash, so the appointment's
  // id alone would repeat as a key. The index sets them apart.
  return group.entries.map(({ agendamento, valorCentavos }, index) => (
    <RowButton
      key={`${agendamento.id} ${index}`}
      name={agendamento.cliente.nome || '-'}
      note={group.nome}
      centavos={valorCentavos}
      onClick={() => onOpen(agendamento)}
    />
  ));
}

interface RowButtonProps {
  name: string;
  note: string;
  centavos: number;
  onClick: () => void;
  /**
   * Goes after the amount; groups put an arrow there, payments nothing.
   */
  children?: ReactNode;
}

function RowButton({ name, note, centavos, onClick, children }: RowButtonProps) {
  return (
    <button type="button" className={`${pressableRowClasses} border border-line-strong`} onClick={onClick}>
      <span className="min-w-0 flex-1">
        <span className="block text-base font-medium wrap-anywhere">{name}</span>
        <span className="block text-ink-muted">{note}</span>
      </span>
      <b className="money text-base font-semibold">{formatCentavos(centavos)}</b>
      {children}
    </button>
  );
}

function Sold({ group, list }: { group: SalesGroup; list: 'servicos' | 'produtos' }) {
  // Products get a quantity column and call their amount a total; services show just the amount.
  // Keys carry the index for the same reason as in `Payments`, as an appointment may have several
  // lines in one group.
  const isProduct = list === 'produtos';
  return (
    <Table>
      <TableHead>
        <HeadCell>Cliente</HeadCell>
        {isProduct && <HeadCell align="right">Qtd</HeadCell>}
        <HeadCell align="right">{isProduct ? 'Total' : 'Valor'}</HeadCell>
      </TableHead>
      <tbody>
        {group.entries.map(({ agendamento: { id, cliente }, quantidade, valorCentavos }, index) => (
          <TableRow key={`${id} ${index}`}>
            <Cell className="py-2">
              <span className="block font-medium">{cliente.nome || '-'}</span>
              {cliente.telefone && <span className="block text-xs text-ink-muted">{phoneText(cliente.telefone)}</span>}
            </Cell>
            {isProduct && <Cell align="right">{quantidade}</Cell>}
            <Cell align="right" className="font-semibold">
              {formatCentavos(valorCentavos)}
            </Cell>
          </TableRow>
        ))}
      </tbody>
    </Table>
  );
}
