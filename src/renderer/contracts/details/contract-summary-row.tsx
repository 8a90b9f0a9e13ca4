/*
 * Renders the two kinds of line in the financial summary: a labelled figure, and a sale with a
 * button that opens it. Both give a `dt` and a `dd` within a `div`, so they have to stand inside a
 * `dl`.
 */
import { Eye } from 'lucide-react';
import { classes } from '../../shell/ui/classes.ts';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { inkTone, type Tone } from '../../shell/ui/tone.ts';

interface ContractSummaryRowProps {
  label: string;
  valor: string;
  detalhe?: string | null;
  /** One of the figures that the summary is about. */
  destaque?: boolean;
  cor?: Tone;
}

/** A line of the financial summary, in a description list. */
export function ContractSummaryRow({ label, valor, detalhe, destaque = false, cor }: ContractSummaryRowProps) {
  // A given colour wins over the emphasis. A highlighted total without `cor` gets 'success', a
  // highlighted balance with 'warning' keeps 'warning', and a plain row is 'neutral'.
  const tone = cor ?? (destaque ? 'success' : 'neutral');
  return (
    <div className="flex items-baseline justify-between gap-4 py-2">
      <dt className={destaque ? 'font-semibold' : 'text-ink-muted'}>{label}</dt>
      <dd className="min-w-0 text-right">
        <span className={classes('money font-semibold whitespace-normal', inkTone[tone], destaque && 'text-base')}>
          {valor}
        </span>
        {detalhe && <span className="block text-xs text-ink-muted">{detalhe}</span>}
      </dd>
    </div>
  );
}

interface ContractSaleLinkRowProps {
  label: string;
  descricao: string;
  /**
   * Null when there is no sale to open: the row still shows its description, but has no button, so
   * `onVerVenda` is never called without an id.
   */
  vendaId: string | null;
  onVerVenda: (vendaId: string) => void;
}

/** A sale that the contract has made, or is still to make. */
export function ContractSaleLinkRow({ label, descricao, vendaId, onVerVenda }: ContractSaleLinkRowProps) {
  return (
    <div className="flex min-h-10 items-center justify-between gap-4 py-1">
      <dt className="text-ink-muted">{label}</dt>
      <dd className="flex items-center gap-1 font-medium">
        {descricao}
        {vendaId && (
          <IconButton label="Ver detalhes da venda" size="sm" onClick={() => onVerVenda(vendaId)}>
            <Eye />
          </IconButton>
        )}
      </dd>
    </div>
  );
}
