import { Trash } from 'lucide-react';
import { formatCentavos } from '../../../data/money.ts';
import { bringIntoView } from '../../../shell/ui/bring-into-view.ts';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { linesTotalCentavos, lineTotalCentavos, type ManualOrderLine } from './manual-order-lines.ts';

interface OrderCartProps {
  lines: readonly ManualOrderLine[];
  onRemove: (id: string) => void;
}

export function OrderCart({ lines, onRemove }: OrderCartProps) {
  return (
    <section
      aria-label="Pedido"
      className="flex shrink-0 flex-col border-line max-lg:max-h-2/5 max-lg:border-t max-lg:in-data-typing:hidden sm:short:max-h-none sm:short:w-72 sm:short:border-t-0 sm:short:border-l lg:w-80 lg:border-l"
    >
      <h3 className="px-5 pt-3 text-base font-semibold max-lg:hidden">Pedido</h3>
      <ul className="min-h-0 flex-1 divide-y divide-line overflow-y-auto px-gutter-5">
        {lines.length === 0 && <li className="py-3 text-ink-muted">Nenhum item adicionado</li>}
        {lines.map((line) => (
          <li key={line.id} ref={bringIntoView} className="flex items-center gap-2 py-1.5">
            <span className="min-w-0 flex-1">
              <span className="block font-medium wrap-anywhere">
                {line.quantidade}x {line.produto.nome}
              </span>
              {line.componentes.length > 0 && (
                <span className="block text-xs text-ink-muted">
                  {line.componentes.map(({ componente_nome }) => componente_nome).join(', ')}
                </span>
              )}
            </span>
            <span className="money">{formatCentavos(lineTotalCentavos(line))}</span>
            <IconButton label={`Remover ${line.produto.nome}`} onClick={() => onRemove(line.id)}>
              <Trash />
            </IconButton>
          </li>
        ))}
      </ul>
      <p className="flex items-baseline justify-between gap-3 border-t border-line px-5 py-3 font-medium">
        Subtotal
        <span className="money text-xl font-semibold">{formatCentavos(linesTotalCentavos(lines))}</span>
      </p>
    </section>
  );
}
