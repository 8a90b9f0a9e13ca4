import { useQuery } from '@tanstack/react-query';
import { printSaleReceipt } from '../../printing/receipts/sale-receipt.ts';
import type { CustomerToPrint } from '../../printing/receipts/sale-receipt-customer.ts';
import { SaleDetailsDialog } from '../details/sale-details-dialog.tsx';
import { readSalesToPrint } from '../many-sales.ts';
import { saleDetailQuery } from '../vendas.ts';

interface CreditSaleDetailsProps {
  saleId: string;
  /** Named on the receipt. */
  customer?: CustomerToPrint | null;
  onClose: () => void;
}

/** The details of a sale on credit, whose receipt tells the sale as it stands when it is printed. */
export function CreditSaleDetails({ saleId, customer, onClose }: CreditSaleDetailsProps) {
  const { data: sale, isPending, refetch } = useQuery(saleDetailQuery(saleId));

  async function print() {
    const sales = await readSalesToPrint([saleId]);
    return sales !== null && printSaleReceipt({ sale: sales[0], customer });
  }

  return (
    <SaleDetailsDialog
      isOpen
      onClose={onClose}
      sale={sale}
      isLoading={isPending}
      onRetry={sale ? undefined : () => refetch()}
      onPrint={print}
    />
  );
}
