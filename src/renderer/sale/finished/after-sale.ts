import { empresasQuery } from '../../data/company/empresa.ts';
import { currentCompany, type Empresa } from '../../data/company/empresa-record.ts';
import { buscarConfigImpressao } from '../../data/company/impressao.ts';
import type { PrinterConfig } from '../../data/company/impressao-record.ts';
import { queryClient } from '../../data/query-client.ts';
import { getCompanyId } from '../../data/session/session.ts';
import { hasSilentPrinting } from '../../printing/silent-printing.ts';
import { createStore, useStore } from '../../shell/store.ts';
import { toast } from '../../shell/ui/toast.ts';
import { emitNotes } from './finished-sale-notes.ts';
import { printFinishedSale } from './finished-sale-receipt.ts';
import { type FinishedSale, fiscalObstacle, withCliente } from './finished-sale-record.ts';
import {
  changeFollowUp,
  createFollowUp,
  dueFollowUps,
  type FollowUp,
  offerReceipt,
  shownFollowUp,
} from './follow-up.ts';

const PAUSE_AFTER_SALE = 500;

/** Sales whose first dialog is still to come. */
const preparing = createStore(0);

/** Prints and emits what the station does by itself, and brings up the dialogs of `FinishedSaleDialogs` for the rest. */
export function beginAfterSale(sale: FinishedSale): void {
  const followUp = createFollowUp(sale.cliente ? withCliente(sale, sale.cliente) : sale);
  preparing.set(preparing.get() + 1);
  setTimeout(() => proceed(followUp).finally(() => preparing.set(preparing.get() - 1)), PAUSE_AFTER_SALE);
}

export function useIsAfterSaleUnderWay(): boolean {
  return useStore(preparing) + useStore(dueFollowUps).length > 0;
}

export function isAfterSaleShowing(): boolean {
  return shownFollowUp.get() !== null;
}

async function proceed(followUp: FollowUp): Promise<void> {
  const { sale } = followUp.get();
  const mode = await automaticMode();

  const company = mode === 'fiscal' ? await readCompany().catch(() => undefined) : undefined;
  if (company?.tipo_cupom === 'nfce' && !fiscalObstacle(sale, company)) {
    return emitNotes(followUp, company, { isAutomatic: true });
  }
  if (mode === 'nao_fiscal') {
    const isPrinted = await printFinishedSale(sale, 'auto');
    changeFollowUp(followUp, { isPrinted });
    if (!isPrinted) {
      toast.error('Falha na autoimpressao', 'Não foi possível enviar o cupom para a impressora configurada.');
    }
  }
  offerReceipt(followUp);
}

/** What the counter's printer does by itself. */
export async function automaticMode(): Promise<PrinterConfig['modo_auto_impressao_venda']> {
  if (!hasSilentPrinting()) return 'manual';
  const printers = await buscarConfigImpressao().catch(() => null);
  return printers?.balcao?.modo_auto_impressao_venda ?? 'manual';
}

export async function readCompany(): Promise<Empresa> {
  return currentCompany(await queryClient.ensureQueryData(empresasQuery()), getCompanyId());
}
