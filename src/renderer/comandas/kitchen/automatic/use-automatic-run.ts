import { useQuery } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
import { configImpressaoQuery } from '../../../data/company/impressao.ts';
import { queryClient } from '../../../data/query-client.ts';
import { autoPrintPreparationItem } from '../../../printing/automatic/auto-print-preparation-item.ts';
import { tellFailedTicket } from '../../../printing/automatic/failed-tickets.ts';
import { hasSilentPrinting } from '../../../printing/silent-printing.ts';
import { preparoConfiguracoesQuery } from '../../preparo.ts';
import type { PreparationPrintMode } from '../../preparo-record.ts';
import type { BoardReading } from '../board/use-kitchen-list.ts';
import { moveUnits } from '../move-units.ts';
import { groupKitchenPrintJobs, type KitchenPrintJob, ticketForm } from '../preparation-groups.ts';
import { refreshAfterPreparation } from '../refresh-kitchen.ts';
import { NewJobs } from './new-jobs.ts';

/** Starts and prints the orders that arrive while the board is shown, for the stations that ask for it. */
export function useAutomaticRun(reading: BoardReading | undefined): void {
  const settings = useQuery(preparoConfiguracoesQuery()).data;
  const memory = useRef<{ mode: PreparationPrintMode; newJobs: NewJobs }>(null);

  useEffect(() => {
    if (!reading || !settings) return;
    const mode = settings.modo_impressao_pedido;
    const jobs = groupKitchenPrintJobs(reading.items, mode);
    // Under another mode the same orders have other keys, and would all look new.
    if (!memory.current || memory.current.mode !== mode) memory.current = { mode, newJobs: new NewJobs() };

    memory.current.newJobs.treat(jobs, reading, async (job) => {
      // Another device may have changed the settings since the board was opened.
      const current = await queryClient.fetchQuery(preparoConfiguracoesQuery());
      if (current.iniciar_preparo_automatico?.[job.destino]) await start(job);
      // Under another mode the auto-printer reserves other keys, and both would print.
      // A ticket that fails is left to the auto-printer: the next list comes in a moment, and the printer is still off by then.
      if (current.modo_impressao_pedido === mode && hasSilentPrinting()) await print(job).catch(tellFailedTicket);
    });
  }, [reading, settings]);
}

async function start({ ids_pendentes }: KitchenPrintJob): Promise<void> {
  if (ids_pendentes.length === 0) return;
  await moveUnits(ids_pendentes, 'preparando');
  refreshAfterPreparation();
}

async function print(job: KitchenPrintJob): Promise<void> {
  const printers = await queryClient.fetchQuery(configImpressaoQuery());
  if (!printers[job.destino]?.auto_imprimir) return;
  await autoPrintPreparationItem(ticketForm(job), { ignorarConfigAutomatica: true, chaveGrupo: job.chave_impressao });
}
