import { connectPreparationPrinting } from '../../data/offline/preparo/preparation-printing.ts';

// Loaded with the first order that a station takes without a connection: most pages never print one.
connectPreparationPrinting({
  autoPrintPreparationItem: async (ticket) =>
    (await import('./auto-print-preparation-item.ts')).autoPrintPreparationItem(ticket),
  autoPrintPreparationBatch: async (batch) =>
    (await import('./auto-print-preparation-batch.ts')).autoPrintPreparationBatch(batch),
});
