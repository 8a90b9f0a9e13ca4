import type { ReactElement } from 'react';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { useStore } from '../../shell/store.ts';
import { NfeRecipientDialog } from '../consumer/nfe-recipient-dialog.tsx';
import { noteOf, running } from '../fiscal/emission.ts';
import { NfceEmissionDialog } from '../fiscal/nfce-emission-dialog.tsx';
import { NfeEmissionDialog } from '../fiscal/nfe-emission-dialog.tsx';
import { NfseEmissionDialog } from '../fiscal/nfse-emission-dialog.tsx';
import { useScansForNextSale } from '../search/scans-between-sales.ts';
import { ConsumerDialogs } from './consumer-dialogs.tsx';
import { emitNfce, emitNfe, emitNfeTo, emitNfse, goOnAfterNfe } from './finished-sale-notes.ts';
import { printFiscalReceipt, printServiceReceipt } from './finished-sale-receipt.ts';
import { hasCustomer } from './finished-sale-record.ts';
import { changeFollowUp, endFollowUp, type FollowUp, offerReceipt } from './follow-up.ts';
import { SaleSuccessDialog } from './sale-success-dialog.tsx';
import { useFollowUpTurn } from './use-follow-up-turn.ts';

interface FinishedSaleDialogsProps {
  company: Empresa | null | undefined;
}

/** All the dialogs that follow a sale, for one sale at a time. */
export function FinishedSaleDialogs({ company }: FinishedSaleDialogsProps) {
  const followUp = useFollowUpTurn(company);
  useScansForNextSale(Boolean(followUp));
  return followUp && <DueDialog key={followUp.get().sale.venda.id} followUp={followUp} company={company} />;
}

function DueDialog({ followUp, company }: FinishedSaleDialogsProps & { followUp: FollowUp }): ReactElement | null {
  const { sale, dialog, nfse } = useStore(followUp);
  const showSuccess = (named = sale) => changeFollowUp(followUp, { sale: named, dialog: { name: 'success' } });
  const end = () => endFollowUp(followUp);
  /** Without a note the customer has no paper yet. */
  const offerPlainReceipt = ({ isAutomatic }: { isAutomatic: boolean }) =>
    isAutomatic ? offerReceipt(followUp) : showSuccess();

  switch (dialog?.name) {
    case 'consumer':
      return <ConsumerDialogs sale={sale} onEnd={showSuccess} />;
    case 'success':
      return <SaleSuccessDialog followUp={followUp} company={company} />;
    case 'nfce': {
      const { nfce, request } = dialog;
      const note = noteOf(nfce);
      return (
        <NfceEmissionDialog
          nfce={nfce}
          nfse={nfse}
          onRetry={() => emitNfce(followUp, request)}
          onReprint={() => note && printFiscalReceipt(sale, note, noteOf(nfse))}
          onClose={note ? end : () => offerPlainReceipt(request)}
        />
      );
    }
    case 'nfse': {
      const note = noteOf(nfse);
      return (
        <NfseEmissionDialog
          nfse={nfse ?? running}
          onRetry={() => emitNfse(followUp, dialog)}
          onReprint={() => note && printServiceReceipt(sale, note)}
          onClose={note || dialog.followsNfe ? end : () => offerPlainReceipt(dialog)}
        />
      );
    }
    case 'recipient':
      return (
        <NfeRecipientDialog
          isLinked={!hasCustomer(sale)}
          onConfirm={(cliente) => emitNfeTo(followUp, cliente)}
          onClose={() => showSuccess()}
        />
      );
    case 'nfe':
      return (
        <NfeEmissionDialog
          vendaId={sale.venda.id}
          nfe={dialog.nfe}
          onRetry={() => emitNfe(followUp)}
          onOtherRecipient={() => changeFollowUp(followUp, { dialog: { name: 'recipient' } })}
          onClose={noteOf(dialog.nfe) ? () => goOnAfterNfe(followUp, company) : () => showSuccess()}
        />
      );
    case undefined:
      return null;
  }
}
