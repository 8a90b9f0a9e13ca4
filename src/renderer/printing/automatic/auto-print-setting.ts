import { buscarConfigImpressao } from '../../data/company/impressao.ts';
import { printerConfigForDestination } from '../printer-config.ts';

/** Whether this station prints by itself what comes for a destination. */
export async function printsAutomatically(destination: string): Promise<boolean> {
  const printers = await buscarConfigImpressao().catch(() => ({}));
  return Boolean(printerConfigForDestination(printers, destination)?.auto_imprimir);
}
