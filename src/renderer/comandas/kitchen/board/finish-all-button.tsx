import { CheckCheck, LoaderCircle, TriangleExclamationPoint } from 'lucide-react';
import { useState } from 'react';
import { useSave } from '../../../shell/form/use-save.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { Confirmation, ConfirmationCancel } from '../../../shell/ui/dialogs/confirmation.tsx';
import type { PreparationItem } from '../../preparo-record.ts';
import { moveUnits } from '../move-units.ts';
import { refreshAfterPreparation } from '../refresh-kitchen.ts';

/** The items are those on the board. */
export function FinishAllButton({ items }: { items: readonly PreparationItem[] }) {
  const [isAsking, setAsking] = useState(false);
  // What comes in while the question is open has yet to be made.
  const [asked, setAsked] = useState(items);
  const { run, isSaving } = useSave();

  function ask() {
    setAsked(items);
    setAsking(true);
  }

  async function finish() {
    await run({
      write: () => deliverEach(asked),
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
          onClick={ask}
        >
          <span className="max-lg:sr-only">Finalizar todos</span>
        </Button>
      )}
      <Confirmation
        open={isAsking}
        onOpenChange={(open) => !isSaving && setAsking(open)}
        title={isSaving ? 'Finalizando itens...' : 'Finalizar todos os itens?'}
        description={isSaving ? <Progress count={asked.length} /> : <Warning count={asked.length} />}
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
