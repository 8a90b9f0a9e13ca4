import { Printer, ReceiptText } from 'lucide-react';
import { printSaleReceipt } from '../../printing/receipts/sale-receipt.ts';
import { buscarVendaPorId } from '../../sales/vendas.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { SuccessDialog } from '../../shell/success-dialog.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { closedSaleFacts } from '../closing/closed-sale-facts.ts';
import type { VendaDaComanda } from '../comanda-fechamento-record.ts';
import { givesWayToCards } from '../screen/use-scanned-cards.ts';

/** Several comandas have become one sale. */
export function BatchSuccess({ venda, onClose }: { venda?: VendaDaComanda; onClose: () => void }) {
  const printing = useSave();

  function print() {
    if (!venda?.id) return;
    void printing.run({
      write: () => printStoredSale(String(venda.id)),
      failure: () => toast.error('Erro ao imprimir', 'Não foi possível imprimir o recibo da venda.'),
    });
  }

  return (
    <SuccessDialog
      {...givesWayToCards}
      isOpen
      title="Comandas finalizadas!"
      description="As comandas selecionadas foram convertidas em venda com sucesso."
      icon={<ReceiptText />}
      infoItems={venda && closedSaleFacts(venda)}
      primaryAction={{ label: 'Imprimir recibo', icon: <Printer />, hotkey: 'Enter', onClick: print }}
      secondaryAction={{ label: 'Fechar', onClick: onClose }}
      onClose={onClose}
    />
  );
}

async function printStoredSale(id: string): Promise<void> {
  const sale = await buscarVendaPorId(id);
  if (!sale) throw new Error('Venda não encontrada.');
  await printSaleReceipt({ sale });
}
