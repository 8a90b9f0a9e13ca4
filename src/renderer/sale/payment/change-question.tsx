import type { KeyboardEvent } from 'react';
import { formatCentavos } from '../../data/money.ts';
import { Confirmation, ConfirmationAction, ConfirmationCancel } from '../../shell/ui/dialogs/confirmation.tsx';
import type { HandOver } from './use-hand-over.ts';

export function ChangeQuestion({
  handOver: { held, giveChange, creditChange, dismissChange },
}: {
  handOver: HandOver;
}) {
  if (!held) return null;
  const { record, customer } = held;
  return (
    <Confirmation
      open
      onOpenChange={dismissChange}
      title="O que fazer com o troco?"
      description={
        <>
          Troco de <b className="money font-semibold text-ink">{formatCentavos(record.troco_centavos)}</b> para{' '}
          <b className="font-semibold text-ink">{customer.nome}</b>. Deseja dar em dinheiro ou adicionar como crédito na
          conta do cliente?
        </>
      }
    >
      <div className="flex min-w-0 flex-1 flex-col gap-2">
        <ConfirmationAction variant="secondary" size="lg" onKeyDown={pressKey} onClick={() => creditChange(held)}>
          <span className="truncate">Adicionar crédito para {customer.nome}</span>
        </ConfirmationAction>
        <ConfirmationAction data-focus size="lg" onKeyDown={pressKey} onClick={() => giveChange(held)}>
          Dar troco em dinheiro
        </ConfirmationAction>
        <ConfirmationCancel variant="quiet">Voltar</ConfirmationCancel>
      </div>
    </Confirmation>
  );
}

/** Arrows lead to the other answer. */
function pressKey(event: KeyboardEvent<HTMLButtonElement>) {
  if (!event.key.startsWith('Arrow')) return;
  const { previousElementSibling, nextElementSibling } = event.currentTarget;
  ((previousElementSibling ?? nextElementSibling) as HTMLElement | null)?.focus();
}
