import { useEffect } from 'react';
import { listenToDialogs } from '../../shell/keys/dialog-keys.ts';
import { takeScan, tellRefusedScan } from '../../shell/keys/stray-scans.ts';
import { toast } from '../../shell/ui/toast.ts';
import { holdQueue, queueCode } from './code-queue.ts';

/** For the dialogs that follow a sale: the next customer's goods are rung up once the last of them has closed. */
export function useScansForNextSale(areShowing: boolean): void {
  useEffect(() => (areShowing ? holdQueue() : undefined), [areShowing]);
  useEffect(() => (areShowing ? listenToDialogs('screen', keepForNextSale) : undefined), [areShowing]);
}

function keepForNextSale(event: KeyboardEvent): boolean {
  const code = takeScan(event);
  if (!code) return false;
  if (queueCode(code)) toast.info('Código lido', 'O produto entra na próxima venda quando esta janela for fechada.');
  else tellRefusedScan();
  return true;
}
