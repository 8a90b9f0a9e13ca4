import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { ArrowDown, ArrowDownUp, ArrowUp, LoaderCircle } from 'lucide-react';
import { formatCurrency } from '../../../data/money.ts';
import { FormModal } from '../../../shell/form/form-modal.tsx';
import { ListStates } from '../../../shell/page/list-states.tsx';
import { classes } from '../../../shell/ui/classes.ts';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { inkTone, softTone } from '../../../shell/ui/tone.ts';
import { movimentosCaixaQuery } from '../../caixa.ts';
import type { MovimentoCaixaListado, PeriodoCaixa } from '../../caixa-record.ts';

interface CashMovementsDialogProps {
  isOpen: boolean;
  onClose: () => void;
  /** Both kinds when left out. */
  filtroTipo?: MovimentoCaixaListado['tipo'];
  /** yyyy-mm-dd; counts only without a period. Without either: today. */
  date?: string;
  periodo?: PeriodoCaixa;
}

/** The cash put into the register and taken out of it, the latest first. */
export function CashMovementsDialog({ isOpen, ...props }: CashMovementsDialogProps) {
  return isOpen && <Movements {...props} />;
}

function Movements({ onClose, filtroTipo, date, periodo }: Omit<CashMovementsDialogProps, 'isOpen'>) {
  const { inicio, fim } = periodo ?? {};
  const query = useQuery({
    ...movimentosCaixaQuery({ date: inicio ? undefined : date, inicio, fim }),
    // An open shift ends later with each reading of its summary.
    placeholderData: keepPreviousData,
  });
  const { title, subtitle, word, icon } = kinds[filtroTipo ?? 'both'];
  return (
    <FormModal isOpen size="sm" title={title} subtitle={subtitle} headerIcon={icon} hideActions onClose={onClose}>
      <ListStates
        rows={query.data?.filter(({ tipo }) => !filtroTipo || tipo === filtroTipo).toReversed()}
        query={query}
        skeleton={<EmptyState icon={<LoaderCircle className="animate-spin" />} title="Carregando movimentos..." />}
        empty={<EmptyState icon={icon} title={`Nenhum ${word} registrado hoje.`} />}
      >
        {(movements) => (
          <ul className="-my-2 divide-y divide-line">
            {movements.map((movement) => (
              <Movement key={movement.id} {...movement} />
            ))}
          </ul>
        )}
      </ListStates>
    </FormModal>
  );
}

const kinds = {
  entrada: { title: 'Histórico de Reforços', subtitle: 'Entradas registradas', word: 'reforço', icon: <ArrowUp /> },
  saida: { title: 'Histórico de Retiradas', subtitle: 'Saídas registradas', word: 'retirada', icon: <ArrowDown /> },
  both: {
    title: 'Histórico de Movimentos',
    subtitle: 'Reforços e retiradas',
    word: 'movimento',
    icon: <ArrowDownUp />,
  },
};

function Movement({ tipo, valor, observacoes, criadoEm }: MovimentoCaixaListado) {
  const isEntry = tipo === 'entrada';
  const tone = isEntry ? 'success' : 'danger';
  return (
    <li className="flex items-center gap-3 py-2.5">
      <span className={classes('grid size-9 shrink-0 place-content-center rounded-full', softTone[tone])}>
        {isEntry ? <ArrowUp className="size-5" /> : <ArrowDown className="size-5" />}
      </span>
      <div className="min-w-0 flex-1">
        <p className="font-medium">{isEntry ? 'Reforço' : 'Retirada'}</p>
        <p className={classes('truncate text-ink-muted', !observacoes && 'italic')} title={observacoes ?? undefined}>
          {observacoes || 'Sem observação'}
        </p>
        <p className="text-xs text-ink-muted tabular-nums">{criadoEm}</p>
      </div>
      <span className={classes('money text-base font-semibold', inkTone[tone])}>
        {isEntry ? '+' : '-'}
        {formatCurrency(valor ?? 0)}
      </span>
    </li>
  );
}
