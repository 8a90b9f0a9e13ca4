import { formatCentavos, toCentavos } from '../../data/money.ts';
import { Board } from '../../shell/board/board.tsx';
import { BoardColumn } from '../../shell/board/board-column.tsx';
import { useInstantChange } from '../../shell/form/use-instant-change.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { ContaPagar, StatusContaPagar } from '../conta-pagar-record.ts';
import { AlreadyPaid, atualizarStatusContaPagar, changeListedConta, contasPagarKey } from '../contas-pagar.ts';
import { ContaPagarCard } from './conta-pagar-card.tsx';
import { PAYABLE_BOARD_COLUMNS, statusLook } from './payable-columns.ts';

interface ContasPagarKanbanProps {
  contas: readonly ContaPagar[];
  onOpen: (conta: ContaPagar) => void;
}

/** The bills by status. A card let go in another column changes its bill. */
export function ContasPagarKanban({ contas, onOpen }: ContasPagarKanbanProps) {
  const change = useInstantChange(contasPagarKey);

  function drop(id: string, columnId: string) {
    const conta = contas.find((one) => one.id === id);
    const status = columnId as StatusContaPagar;
    if (!conta || conta.status === status) return;
    void change({
      id,
      show: () => changeListedConta(id, (one) => ({ ...one, status })),
      undo: () => changeListedConta(id, (one) => (one.status === status ? { ...one, status: conta.status } : one)),
      write: () => atualizarStatusContaPagar(id, status),
      onSaved: () => toast.success('Status atualizado', `Conta "${conta.descricao}" movida para ${status}`),
      onFailed: (error) =>
        toast.error(
          'Erro ao atualizar',
          error instanceof AlreadyPaid ? error.message : 'Não foi possível atualizar o status da conta',
        ),
    });
  }

  return (
    <Board
      label="Contas por status"
      columns={PAYABLE_BOARD_COLUMNS}
      nameCard={(id) => `a conta ${contas.find((conta) => conta.id === id)?.descricao ?? ''}`}
      onCardDrop={drop}
      stacks
    >
      {(column) => {
        const ofColumn = contas.filter(({ status }) => status === column.id);
        const total = ofColumn.reduce((sum, { valor }) => sum + toCentavos(valor), 0);
        return (
          <BoardColumn
            key={column.id}
            column={column}
            color={statusLook[column.id].color}
            count={ofColumn.length}
            summary={
              <span className={`money font-semibold ${statusLook[column.id].amount}`}>{formatCentavos(total)}</span>
            }
            empty={
              <>
                <span aria-hidden="true" className="block text-xl">
                  📋
                </span>
                Nenhuma conta
              </>
            }
          >
            {ofColumn.map((conta) => (
              <ContaPagarCard key={conta.id} conta={conta} onOpen={onOpen} />
            ))}
          </BoardColumn>
        );
      }}
    </Board>
  );
}
