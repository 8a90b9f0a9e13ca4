import { useQuery } from '@tanstack/react-query';
import type { NoteCancelled } from '../nota-fiscal-record.ts';
import { reprintSale } from '../reprint-sale.ts';
import { saleDetailQuery } from '../vendas.ts';
import type { PrintModel } from './reprint-model-chooser.tsx';
import { SaleDetailsDialog } from './sale-details-dialog.tsx';

interface SaleDetailsByIdProps {
  saleId: string;
  onClose: () => void;
  /** Called as a reprint starts. */
  onPrinting?: () => void;
  onNoteCancelled?: NoteCancelled;
  /** Without a reprint and without what changes the sale. */
  isReadOnly?: boolean;
}

/** Reads a sale and shows its details, with the usual reprint. Open while it is mounted. */
export function SaleDetailsById({ saleId, onPrinting, isReadOnly, ...dialog }: SaleDetailsByIdProps) {
  const { data: sale, isPending, isError, refetch } = useQuery(saleDetailQuery(saleId));
  const reprint = async (modelo?: PrintModel) =>
    sale ? reprintSale(sale, { modelo, autoClosePreview: onPrinting }) : false;
  const shown = { ...dialog, sale, isLoading: isPending, onRetry: isError ? () => refetch() : undefined };
  if (isReadOnly) return <SaleDetailsDialog {...shown} isOpen isReadOnly />;
  return (
    <SaleDetailsDialog
      {...shown}
      isOpen
      onPrint={() => reprint()}
      onPrintComModelo={sale?.comandaId ? undefined : reprint}
    />
  );
}
