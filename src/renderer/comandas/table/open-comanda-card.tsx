import { Plus, ReceiptText } from 'lucide-react';
import { formatCentavos } from '../../data/money.ts';
import { formatTrimmedDecimal } from '../../data/numbers.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import { usePermissions } from '../../shell/use-permissions.ts';
import type { Comanda } from '../comanda-record.ts';
import { UnsentNotice } from '../ordering/unsent-notice.tsx';
import { runningTotal, timeSinceOpening } from '../screen/tile-figures.ts';
import { itemCount } from './batch.ts';

interface OpenComandaCardProps {
  comanda: Comanda;
  now?: number;
  isSelected: boolean;
  onSelectedChange: (isSelected: boolean) => void;
  onOpen: () => void;
  onOrder: () => void;
}

export function OpenComandaCard({ comanda, now, isSelected, onSelectedChange, onOpen, onOrder }: OpenComandaCardProps) {
  const { temPermissao } = usePermissions();
  const { numero, cliente_nome, cartao_numero, soma_paga_parcial_centavos: paid } = comanda;
  const count = itemCount(comanda);
  return (
    <li className={classes('rounded-card p-4 transition-colors', isSelected ? 'bg-accent-soft' : 'bg-canvas')}>
      <div className="flex items-start gap-3">
        <div className="min-w-0 flex-1">
          <h4 className="text-base font-semibold">Comanda #{numero}</h4>
          <p className="flex flex-wrap gap-x-3 text-ink-muted wrap-anywhere">
            {cliente_nome && <span className="text-ink">Cliente: {cliente_nome}</span>}
            {cartao_numero && <span>Cartão: {cartao_numero}</span>}
            <span>
              {formatTrimmedDecimal(count)} {count === 1 ? 'item' : 'itens'}
            </span>
            <span>Tempo: {timeSinceOpening([comanda], now) ?? '--'}</span>
          </p>
        </div>
        <div className="flex shrink-0 flex-col items-end gap-1">
          <strong className="money text-xl leading-6 font-semibold">{formatCentavos(runningTotal(comanda))}</strong>
          <div className="flex items-end gap-1 max-sm:flex-col">
            {paid > 0 && <Badge tone="violet">{formatCentavos(paid)} pago</Badge>}
            <Badge tone="success">Aberta</Badge>
          </div>
        </div>
      </div>
      <UnsentNotice comandaId={comanda.id} className="mt-2" onOpenOrder={onOrder} />
      <div className="mt-2 flex flex-wrap justify-end gap-x-2 gap-y-1">
        {(temPermissao('comandas:trocar_mesa') || temPermissao('comandas:fechar')) && (
          <Checkbox checked={isSelected} onCheckedChange={onSelectedChange} className="mr-auto max-sm:w-full">
            {count > 0 ? 'Selecionar' : 'Selecionar (sem itens)'}
          </Checkbox>
        )}
        <Button icon={<ReceiptText className="max-sm:hidden" />} className={phoneButton} onClick={onOpen}>
          Abrir comanda
        </Button>
        {temPermissao('comandas_itens:adicionar') && (
          <Button variant="primary" icon={<Plus />} className={phoneButton} onClick={onOrder}>
            Adicionar produto
          </Button>
        )}
      </div>
    </li>
  );
}

const phoneButton = 'max-sm:h-12 max-sm:grow max-sm:px-2';
