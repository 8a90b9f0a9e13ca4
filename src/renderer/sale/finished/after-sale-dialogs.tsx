import type { Empresa } from '../../data/company/empresa-record.ts';
import { useStore } from '../../shell/store.ts';
import { NfeRecipientDialog } from '../consumer/nfe-recipient-dialog.tsx';
import { noteOf } from '../fiscal/emission.ts';
import { NfceEmissionDialog } from '../fiscal/nfce-emission-dialog.tsx';
import { NfeEmissionDialog } from '../fiscal/nfe-emission-dialog.tsx';
import { useScansForNextSale } from '../search/stray-scans.ts';
import { ConsumerDialogs } from './consumer-dialogs.tsx';
import { emitNfce, emitNfe, emitNfeTo } from './finished-sale-notes.ts';
import { printFiscalReceipt } from './finished-sale-receipt.ts';
import { changeFollowUp, dueFollowUps, endFollowUp, type FollowUp, offerReceipt } from './follow-up.ts';
import { SaleSuccessDialog } from './sale-success-dialog.tsx';

interface AfterSaleDialogsProps {
  company: Empresa | null | undefined;
}

/** All the dialogs that follow a sale, for one sale at a time. */
export function AfterSaleDialogs({ company }: AfterSaleDialogsProps) {
  const [followUp] = useStore(dueFollowUps);
  useScansForNextSale(Boolean(followUp));
  return followUp && <DueDialog key={followUp.get().sale.venda.id} followUp={followUp} company={company} />;
}

function DueDialog({ followUp, company }: AfterSaleDialogsProps & { followUp: FollowUp }) {
  const { sale, dialog, nfse } = useStore(followUp);
  const showSuccess = (named = sale) => changeFollowUp(followUp, { sale: named, dialog: { name: 'success' } });
  const end = () => endFollowUp(followUp);

  switch (dialog?.name) {
    case 'consumer':
      return <ConsumerDialogs sale={sale} onEnd={showSuccess} />;
    case 'success':
      return <SaleSuccessDialog followUp={followUp} company={company} />;
    case 'nfce': {
      const { nfce, request } = dialog;
      const note = noteOf(nfce);
      // Without a note the customer has no paper yet.
      const offerPlainReceipt = () => (request.isAutomatic ? offerReceipt(followUp) : showSuccess());
      return (
        <NfceEmissionDialog
          nfce={nfce}
          nfse={nfse}
          onRetry={() => emitNfce(followUp, request)}
          onReprint={() => note && printFiscalReceipt(sale, note, noteOf(nfse))}
          onClose={note ? end : offerPlainReceipt}
        />
      );
    }
    case 'recipient':
      return <NfeRecipientDialog onConfirm={(cliente) => emitNfeTo(followUp, cliente)} onClose={end} />;
    case 'nfe':
      return (
        <NfeEmissionDialog vendaId={sale.venda.id} nfe={dialog.nfe} onRetry={() => emitNfe(followUp)} onClose={end} />
      );
    default:
      return null;
  }
}
