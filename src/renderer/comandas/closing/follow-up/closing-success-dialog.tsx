import { FileText, Printer, ReceiptText } from 'lucide-react';
import { useSave } from '../../../shell/form/use-save.ts';
import type { SuccessAction } from '../../../shell/success-actions.ts';
import { SuccessDialog } from '../../../shell/success-dialog.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import type { VendaDaComanda } from '../../comanda-fechamento-record.ts';
import { givesWayToCards } from '../../screen/use-scanned-cards.ts';
import { closedSaleFacts } from '../closed-sale-facts.ts';
import type { ClosingFollowUp } from './closing-follow-up.ts';

export function ClosingSuccessDialog({ followUp, venda }: { followUp: ClosingFollowUp; venda: VendaDaComanda }) {
  const printing = useSave();
  const [primary, ...others] = noteActions(followUp).map((action) =>
    venda.offline ? { ...action, label: `${action.label} (indisponível)`, disabled: true } : action,
  );

  return (
    <SuccessDialog
      {...((!primary || primary.disabled) && givesWayToCards)}
      isOpen
      onClose={followUp.end}
      title="Comanda finalizada!"
      description="A comanda foi convertida em venda com sucesso."
      icon={<ReceiptText />}
      showConfetti={false}
      infoItems={closedSaleFacts(venda)}
      primaryAction={primary}
      secondaryAction={{
        label: 'Imprimir recibo',
        icon: <Printer />,
        onClick: () =>
          printing.run({
            write: followUp.printReceipt,
            failure: () => toast.error('Erro ao imprimir', 'Não foi possível imprimir o recibo.'),
          }),
      }}
      extraActions={[...others, { label: 'Fechar', onClick: followUp.end }]}
    />
  );
}

function noteActions({ habits, emitNfce, emitNfe }: ClosingFollowUp): SuccessAction[] {
  const nfce = { label: 'Emitir NFC-e', icon: <ReceiptText />, onClick: emitNfce };
  const nfe = { label: 'Emitir NF-e', icon: <FileText />, onClick: emitNfe };
  switch (habits.tipoCupom) {
    case 'nfce':
      return [{ ...nfce, label: 'Emitir NF' }];
    case 'nfe':
      return [nfe];
    case 'nfce_nfe':
      return [nfce, nfe];
    default:
      return [];
  }
}
