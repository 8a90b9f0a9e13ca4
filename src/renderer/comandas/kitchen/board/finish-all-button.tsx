import { CheckCheck, LoaderCircle, TriangleExclamationPoint } from 'lucide-react';
import { useState } from 'react';
import { useSave } from '../../../shell/form/use-save.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { Confirmation, ConfirmationCancel } from '../../../shell/ui/dialogs/confirmation.tsx';
import { finalizarTodosItensPreparo } from '../../preparo.ts';
import type { PreparationItem } from '../../preparo-record.ts';
import { moveUnits } from '../move-units.ts';
import { refreshAfterPreparation } from '../refresh-kitchen.ts';

interface FinishAllButtonProps {
  /** Those on the board. */
  items: readonly PreparationItem[];
  isOneStation: boolean;
}

export function FinishAllButton({ items, isOneStation }: FinishAllButtonProps) {
  const [isAsking, setAsking] = useState(false);
  const [finishingCount, setFinishingCount] = useState(0);
  const { run, isSaving } = useSave();

  async function finish() {
    setFinishingCount(items.length);
    await run({
      // The server's call knows no station: it would empty the queues of the others too.
      write: () => (isOneStation ? deliverEach(items) : finalizarTodosItensPreparo()),
      success: ({ mensagem }) => ['Fila finalizada', mensagem],
      failure: 'Erro ao finalizar os itens',
      refresh: refreshAfterPreparation,
    });
    setAsking(false);
  }

  return (
    <>
      {items.length > 0 && (
        <Button
          title="Marcar todos os itens do quadro como entregues"
          icon={<CheckCheck />}
          busy={isSaving && 'Finalizando...'}
          className="h-11 max-lg:px-3 md:text-base"
          onClick={() => setAsking(true)}
        >
          <span className="max-lg:sr-only">Finalizar todos</span>
        </Button>
      )}
      <Confirmation
        open={isAsking}
        onOpenChange={(open) => !isSaving && setAsking(open)}
        title={isSaving ? 'Finalizando itens...' : 'Finalizar todos os itens?'}
        description={isSaving ? <Progress count={finishingCount} /> : <Warning count={items.length} />}
      >
        <ConfirmationCancel disabled={isSaving}>Fechar</ConfirmationCancel>
        <Button variant="danger" busy={isSaving && 'Finalizando...'} onClick={finish}>
          Finalizar todos
        </Button>
      </Confirmation>
    </>
  );
}

async function deliverEach(items: readonly PreparationItem[]): Promise<{ mensagem: string }> {
  const ids = items.map(({ id }) => id);
  await moveUnits(ids, 'entregue');
  return { mensagem: ids.length === 1 ? '1 item finalizado.' : `${ids.length} itens finalizados.` };
}

function Warning({ count }: { count: number }) {
  return (
    <div className="mt-2 flex gap-3">
      <TriangleExclamationPoint className="size-6 shrink-0 text-warning" />
      <p>
        {count} item(ns) do quadro serão marcados como <strong className="font-semibold text-ink">entregues</strong>,
        incluindo os que ainda estão pendentes e em preparo. Os itens das comandas também são atualizados. Não dá para
        desfazer.
      </p>
    </div>
  );
}

function Progress({ count }: { count: number }) {
  return (
    <div role="status" className="mt-2 flex gap-3">
      <LoaderCircle className="size-6 shrink-0 animate-spin" />
      <p>Marcando {count} item(ns) como entregues. Isso pode levar alguns segundos, não feche a tela.</p>
    </div>
  );
}
