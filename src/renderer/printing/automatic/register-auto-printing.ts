import { connectPreparationPrinting } from '../../data/offline/preparo/preparation-printing.ts';
import { tellFailedTicket } from './failed-tickets.ts';

// Loaded with the first order that a station takes without a connection: most pages never print one.
connectPreparationPrinting({
  autoPrintPreparationItem: async (ticket) => {
    const { autoPrintPreparationItem } = await import('./auto-print-preparation-item.ts');
    return autoPrintPreparationItem(ticket).catch(tellFailedTicket);
  },
  autoPrintPreparationBatch: async (batch) =>
    (await import('./auto-print-preparation-batch.ts')).autoPrintPreparationBatch(batch, tellFailedTicket),
});
