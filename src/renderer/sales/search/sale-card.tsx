import { Eye, MessageSquareText, Printer } from 'lucide-react';
import { SelectionBox } from '../../shell/page/selection-box.tsx';
import type { RowSelection } from '../../shell/page/use-selection.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import type { Tone } from '../../shell/ui/tone.ts';
import { CopyNumberButton } from '../copy-number-button.tsx';
import { EmitNoteButton, NoteDocumentButtons } from '../emission/note-buttons.tsx';
import type { SaleEmission } from '../emission/use-sale-emission.ts';
import type { StatusPagamentoVenda, VendaBusca } from '../venda-record.ts';
import { amountText, saleTags } from './sale-labels.ts';

interface SaleCardProps {
  sale: VendaBusca;
  /** What the company calls the sale's payment method. */
  method: string;
  selection: RowSelection<VendaBusca>;
  emission: SaleEmission;
  onReason: () => void;
  onDetails: () => void;
  onReceipt: () => void;
}

export function SaleCard({ sale, method, selection, emission, onReason, onDetails, onReceipt }: SaleCardProps) {
  const { numero_venda, statusPagamento, cliente, quantidadeItens } = sale;
  return (
    <article
      aria-label={`Venda #${numero_venda}`}
      className={classes(
        'rounded-card bg-surface py-1.5 pr-3 pl-1 shadow-card',
        selection.has(sale) && 'outline-2 -outline-offset-2 outline-accent',
      )}
    >
      <div className="flex items-start">
        <SelectionBox selection={selection} row={sale} />
        <div className="flex min-h-10 min-w-0 flex-1 flex-wrap items-center gap-x-1.5 gap-y-1 py-1">
          <h2 className="text-base font-semibold">#{numero_venda}</h2>
          <CopyNumberButton numero={numero_venda} className="-ml-1" />
          {statusPagamento && <Badge tone={statusTones[statusPagamento]}>{statusPagamento}</Badge>}
          {method && <Badge>{method}</Badge>}
          {saleTags(sale, emission.flags).map((tag) => (
            <Badge key={tag} tone="violet">
              {tag}
            </Badge>
          ))}
        </div>
        <div className="shrink-0 pr-1 pl-2 text-right">
          <p className="money text-base font-semibold">{amountText(sale)}</p>
          <p className="text-xs text-ink-muted">{sale.dataCriacao}</p>
        </div>
      </div>
      <div className="flex flex-wrap items-center gap-x-3 gap-y-1 pt-1 pl-3 sm:pl-10">
        <p className="flex min-w-0 flex-1 basis-32 gap-3">
          {cliente && (
            <span className="truncate font-medium" title={cliente}>
              {cliente}
            </span>
          )}
          <span className="shrink-0 text-ink-muted">
            {quantidadeItens} {quantidadeItens === 1 ? 'item' : 'itens'}
          </span>
        </p>
        <div className="ml-auto flex flex-wrap items-center justify-end gap-1 max-md:*:min-h-10">
          {statusPagamento === 'cancelado' && (
            <Button
              size="sm"
              variant="quiet"
              icon={<MessageSquareText />}
              title="Ver motivo do cancelamento"
              onClick={onReason}
            >
              Motivo
            </Button>
          )}
          <NoteDocumentButtons sale={sale} emission={emission} />
          <Button size="sm" variant="quiet" icon={<Eye />} onClick={onDetails}>
            Ver detalhes
          </Button>
          <EmitNoteButton sale={sale} emission={emission} />
          <IconButton size="sm" label="Imprimir ou salvar PDF" className="max-md:w-10" onClick={onReceipt}>
            <Printer />
          </IconButton>
        </div>
      </div>
    </article>
  );
}

const statusTones: Partial<Record<StatusPagamentoVenda, Tone>> = {
  aprovado: 'success',
  cancelado: 'danger',
  estornado: 'danger',
  pendente: 'warning',
};
