import type { LinhaItemOrcamento } from '../pricing/quote-pricing-rules.ts';
import type { QuoteLines } from '../pricing/use-quote-lines.ts';

/** One line of a quote or service order, drawn as a table's row or as a card. */
export interface LineProps extends Pick<QuoteLines, 'updateItem' | 'removeItem'> {
  item: LinhaItemOrcamento;
  travarValor: boolean;
  /** Its description is being changed; of one line at a time. */
  isRenamed: boolean;
  onRename: (id: string | null) => void;
}
