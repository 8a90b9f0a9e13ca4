import { useQuery } from '@tanstack/react-query';
import { ClipboardCheck, ClipboardList, LoaderCircle } from 'lucide-react';
import { formatCentavos, toCentavos } from '../../data/money.ts';
import { saleStanding } from '../../sales/details/sale-standing.ts';
import { saleDetailQuery } from '../../sales/vendas.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { FailedReadNotice, ListStates } from '../../shell/page/list-states.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { Fact, FactList } from '../../shell/ui/fact-list.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { SkeletonBlock } from '../../shell/ui/skeleton.tsx';
import { Cell, HeadCell, Table, TableHead, TableRow } from '../../shell/ui/tables/table.tsx';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import { agendamentoItensQuery } from '../agendamento-itens.ts';
import { type Agendamento, customerNames } from '../agendamento-record.ts';
import { appointmentTimeSpan } from '../details/appointment-time-span.ts';
import { type BilledLine, billedLines, paymentMethodsText } from './closed-comanda-rules.ts';

interface ClosedComandaDialogProps {
  isOpen: boolean;
  onClose: () => void;
  agendamento: Agendamento | null;
  /** Asks, and deletes the comanda with its sale. */
  onExcluirComanda?: (agendamento: Agendamento) => void;
}

/** A comanda that has become a sale. */
export function ClosedComandaDialog({ isOpen, agendamento, ...props }: ClosedComandaDialogProps) {
  return isOpen && agendamento && <ClosedComanda key={agendamento.id} agendamento={agendamento} {...props} />;
}

interface ClosedComandaProps extends Omit<ClosedComandaDialogProps, 'isOpen'> {
  agendamento: Agendamento;
}

function ClosedComanda({ agendamento, onClose, onExcluirComanda }: ClosedComandaProps) {
  const lines = useQuery(agendamentoItensQuery(agendamento.id));
  const sale = useQuery(saleDetailQuery(agendamento.venda_id));
  const { dayText, startText } = appointmentTimeSpan(agendamento);
  const start = `${dayText} as ${startText}`;
  const totalCentavos = toCentavos(lines.data?.total ?? agendamento.valor ?? 0);
  const isLoading = lines.isLoading || sale.isLoading;
  const { state, openCentavos } = saleStanding(sale.data?.pagamentos ?? []);

  return (
    <FormModal
      isOpen
      onClose={onClose}
      size="md"
      headerIcon={<ClipboardCheck />}
      title="Detalhes da comanda fechada"
      subtitle={start}
      cancelText="Voltar"
      hideSaveButton
      showDelete={onExcluirComanda !== undefined}
      deleteText="Excluir e cancelar venda"
      onDelete={() => onExcluirComanda?.(agendamento)}
    >
      <div className="space-y-4">
        <div>
          <p className="text-base font-semibold">{customerNames(agendamento)}</p>
          <p className="text-ink-muted">{start}</p>
        </div>
        {state === 'refunded' && <Notice tone="warning">A venda desta comanda foi estornada.</Notice>}
        <FailedReadNotice query={sale}>Não foi possível carregar a venda.</FailedReadNotice>
        {isLoading ? (
          <div role="status" aria-label="Carregando" className="animate-pulse">
            <SkeletonBlock className="h-24" />
          </div>
        ) : (
          <FactList>
            <Fact
              highlight
              label={
                <span>
                  Total da comanda
                  {!sale.isError && <span className="block text-xs">{paymentMethodsText(sale.data?.pagamentos)}</span>}
                </span>
              }
            >
              {formatCentavos(totalCentavos)}
            </Fact>
            <Fact label="Valor pago">{formatCentavos(totalCentavos - openCentavos)}</Fact>
            {openCentavos > 0 && <Fact label="Em aberto">{formatCentavos(openCentavos)}</Fact>}
          </FactList>
        )}
        <ListStates
          rows={lines.data && !sale.isLoading ? billedLines(agendamento, sale.data?.itens, lines.data.data) : undefined}
          query={lines}
          skeleton={<EmptyState icon={<LoaderCircle className="animate-spin" />} title="Carregando itens..." />}
          empty={<EmptyState icon={<ClipboardList />} title="Nenhum item encontrado." />}
        >
          {(items) => <BilledLines items={items} />}
        </ListStates>
      </div>
    </FormModal>
  );
}

function BilledLines({ items }: { items: readonly BilledLine[] }) {
  const isNarrow = useMobileViewport();
  if (isNarrow) {
    return (
      <ul className="space-y-2">
        {items.map((item) => (
          <li key={item.id} className="rounded-card bg-canvas px-4 py-3">
            <p className="text-base font-medium wrap-anywhere">{item.nome || 'Item'}</p>
            <p className="text-xs text-ink-muted">{(item.profissional || 'Não informado').toUpperCase()}</p>
            <p className="mt-1 flex justify-between gap-3">
              <span className="text-ink-muted">Quantidade {item.quantidade}</span>
              <span>
                <span className="text-ink-muted">Valor</span>{' '}
                <b className="money font-semibold">{formatCentavos(item.centavos)}</b>
              </span>
            </p>
          </li>
        ))}
      </ul>
    );
  }
  return (
    <Table>
      <TableHead>
        <HeadCell>Descrição</HeadCell>
        <HeadCell align="right">Quantidade</HeadCell>
        <HeadCell align="right">Valor cobrado</HeadCell>
        <HeadCell>Profissional</HeadCell>
      </TableHead>
      <tbody>
        {items.map((item) => (
          <TableRow key={item.id}>
            <Cell className="font-medium">{item.nome || 'Item'}</Cell>
            <Cell align="right">{item.quantidade}</Cell>
            <Cell align="right" className="font-semibold">
              {formatCentavos(item.centavos)}
            </Cell>
            <Cell className="text-ink-muted">{item.profissional || 'Não informado'}</Cell>
          </TableRow>
        ))}
      </tbody>
    </Table>
  );
}
