import type { PreparationBatch, PreparationTicket } from '../../../comandas/preparo-record.ts';
import { buscarConfigImpressao } from '../../company/impressao.ts';

/** What prints the kitchen's tickets. It stands above this layer and connects itself at start-up; until then nothing prints. */
export interface PreparationPrinting {
  autoPrintPreparationItem(ticket: PreparationTicket): Promise<unknown>;
  /** Asks by itself whether the station prints automatically. */
  autoPrintPreparationBatch(batch: PreparationBatch): Promise<unknown>;
}

let printing: PreparationPrinting | undefined;

export function connectPreparationPrinting(parts: PreparationPrinting): void {
  printing = parts;
}

export function printNewUnits(ticket: PreparationTicket): void {
  inBackground(async () => {
    if (!printing) return;
    const { [ticket.destino]: printer } = await buscarConfigImpressao();
    if (printer?.auto_imprimir) await printing.autoPrintPreparationItem(ticket);
  });
}

export function printNewBatch(batch: PreparationBatch): void {
  inBackground(async () => printing?.autoPrintPreparationBatch(batch));
}

/** An order neither waits for paper nor fails for want of it. */
function inBackground(job: () => Promise<unknown>): void {
  job().catch(() => undefined);
}
