import type { ReactElement } from 'react';
import { ConsumerCorrection } from '../../../sale/consumer/consumer-correction.tsx';
import { ConsumerQuestion } from '../../../sale/consumer/consumer-question.tsx';
import { NfeRecipientDialog } from '../../../sale/consumer/nfe-recipient-dialog.tsx';
import { noteOf } from '../../../sale/fiscal/emission.ts';
import { NfceEmissionDialog } from '../../../sale/fiscal/nfce-emission-dialog.tsx';
import { noReceiptCustomer } from '../../../sale/receipt-customer-record.ts';
import { useStore } from '../../../shell/store.ts';
import { givesWayToCards } from '../../screen/use-scanned-cards.ts';
import type { ClosingFollowUp } from './closing-follow-up.ts';
import { ClosingSuccessDialog } from './closing-success-dialog.tsx';

export function FollowUpDialogs({ followUp }: { followUp: ClosingFollowUp }): ReactElement | null {
  const { dialog, ...closed } = useStore(followUp.state);

  switch (dialog?.name) {
    case 'consumer':
      return (
        <ConsumerQuestion
          known={{ ...noReceiptCustomer, name: closed.venda.nome_consumidor || closed.comanda?.cliente_nome || '' }}
          onNo={followUp.goOn}
          onConfirm={followUp.nameConsumer}
          onCancel={followUp.end}
          // The second press of a double one may have opened the form. Whoever leaves it still gets the note.
          onDismiss={followUp.goOn}
        />
      );
    case 'correction': {
      const { cpf_consumidor, nome_consumidor } = closed.venda;
      return (
        <ConsumerCorrection
          vendaId={followUp.vendaId}
          known={{ ...noReceiptCustomer, name: nome_consumidor || '', document: cpf_consumidor || '' }}
          onCorrected={followUp.emitNfceFor}
          onClose={followUp.showSuccess}
        />
      );
    }
    case 'success':
      return <ClosingSuccessDialog followUp={followUp} venda={closed.venda} />;
    case 'nfce': {
      const note = noteOf(dialog.nfce);
      return (
        <NfceEmissionDialog
          {...(note && givesWayToCards)}
          nfce={dialog.nfce}
          nfse={null}
          onRetry={followUp.emitNfce}
          onReprint={() => note?.chave && followUp.printNfce(note)}
          onClose={followUp.end}
        />
      );
    }
    case 'recipient':
      return <NfeRecipientDialog onConfirm={({ id }) => followUp.emitNfeTo(id)} onClose={followUp.showSuccess} />;
    case undefined:
      return null;
  }
}
