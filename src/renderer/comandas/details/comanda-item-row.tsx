import { Pencil, Trash, UtensilsCrossed } from 'lucide-react';
import { formatCentavos } from '../../data/money.ts';
import { formatTrimmedDecimal } from '../../data/numbers.ts';
import { Thumbnail } from '../../products/combos/thumbnail.tsx';
import { Amount } from '../../shell/ui/amount.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { useNightDay } from '../../shell/use-business-day.ts';
import { isBilled } from '../comanda-items-total-rules.ts';
import type { ComandaItem } from '../comanda-record.ts';
import { formatNightTime } from '../day-month-time.ts';
import { comandaStatusTone } from '../status-styles.ts';

interface ComandaItemRowProps {
  item: ComandaItem;
  /** Of the comanda. */
  isOpen: boolean;
  isLocked: boolean;
  onEdit: () => void;
  onCancel: () => void;
}

export function ComandaItemRow({ item, isOpen, isLocked, onEdit, onCancel }: ComandaItemRowProps) {
  const tonight = useNightDay();
  const struck = !isBilled(item) && 'text-ink-muted line-through';
  const ordered = [
    item.lancado_por_nome && `Lançado por ${item.lancado_por_nome}`,
    formatNightTime(item.criado_em, tonight),
  ];
  return (
    <li className="flex gap-3 py-3">
      <Thumbnail url={item.url_imagem} icon={UtensilsCrossed} />
      <div className="min-w-0 flex-1 wrap-anywhere">
        <p className={classes('text-base leading-5 font-medium', struck)}>{item.descricao}</p>
        <div className="flex flex-wrap items-baseline gap-x-3 text-ink-muted">
          <p className="money">
            {formatTrimmedDecimal(item.quantidade)} un · {formatCentavos(item.valor_unitario_centavos)}
          </p>
          <p className="text-xs">{ordered.filter(Boolean).join(' · ')}</p>
          {!isBilled(item) && item.cancelado_por_nome && (
            <p className="text-xs text-danger-ink">
              Cancelado por {[item.cancelado_por_nome, item.motivo_cancelamento].filter(Boolean).join(': ')}
            </p>
          )}
        </div>
        {item.observacoes && <p className="text-ink-muted italic">Obs: {item.observacoes}</p>}
        <div className="mt-1 flex flex-wrap gap-1">
          {item.componentes?.map(({ componente_item_id, grupo_nome, nome, preco_adicional_centavos: extra }) => (
            <Badge
              key={`${grupo_nome} ${componente_item_id} ${nome}`}
              className="h-auto min-h-6 shrink whitespace-normal"
            >
              +{nome}
              {extra > 0 && ` (${formatCentavos(extra)})`}
            </Badge>
          ))}
          <Badge tone={comandaStatusTone(item.status)}>{item.status}</Badge>
          {item.brinde && <Badge tone="violet">Brinde</Badge>}
        </div>
      </div>
      <div className="flex shrink-0 flex-col items-end">
        <p className={classes('text-base leading-5 font-semibold', struck)}>
          <Amount centavos={item.total_centavos} />
        </p>
        {isOpen && isBilled(item) && (
          <div className="mt-1 -mr-2 flex">
            <IconButton
              label={isLocked ? 'Mesa travada — libere a mesa pra editar' : 'Editar'}
              disabled={isLocked}
              onClick={onEdit}
            >
              <Pencil />
            </IconButton>
            <IconButton label="Cancelar item" onClick={onCancel}>
              <Trash />
            </IconButton>
          </div>
        )}
      </div>
    </li>
  );
}
