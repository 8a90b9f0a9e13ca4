import { FileText, Pencil, Phone, Trash2, Wrench } from 'lucide-react';
import { phoneText } from '../../customers/picker/picker-texts.ts';
import { BoardCard } from '../../shell/board/board-card.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { hasServiceOrder, isClosedPedido, isPedidoAtCode, type OrderColumn } from './board-rules.ts';
import { formatOrderDate, type Pedido, type StatusPedido } from './pedido-record.ts';

export interface OrderCardActions {
  onEdit: (pedido: Pedido) => void;
  onDelete: (pedido: Pedido) => void;
  onQuote: (pedido: Pedido) => void;
  onServiceOrder: (pedido: Pedido) => void;
  onConvert: (pedido: Pedido) => void;
  /** Its quote is becoming a service order, or that one is being looked up. */
  isBusy: (pedido: Pedido) => boolean;
}

interface OrderCardProps {
  pedido: Pedido;
  column: OrderColumn;
  statuses: readonly StatusPedido[];
  actions: OrderCardActions;
}

/** A pedido on the board, with the next step of its quote or service order. */
export function OrderCard({ pedido, column, statuses, actions }: OrderCardProps) {
  const { id, cliente, descricao, data_prevista } = pedido;
  return (
    <BoardCard
      id={id}
      name={cliente.nome}
      isFixed={isClosedPedido(pedido, statuses)}
      opensByDoubleClick
      onOpen={() => actions.onEdit(pedido)}
      className="space-y-2"
    >
      <div className="flex items-start gap-2">
        <p className="min-w-0 flex-1 font-medium wrap-anywhere">{cliente.nome}</p>
        <Badge className="block max-w-28 truncate border leading-5.5" style={tintedWith(column.color)}>
          {pedido.status_descricao ?? column.name}
        </Badge>
      </div>
      <p className="flex items-center gap-1.5 text-ink-muted">
        <Phone className="size-3.5 shrink-0" />
        {cliente.telefone ? phoneText(cliente.telefone) : 'Não informado'}
      </p>
      {descricao && (
        <p className="line-clamp-2 wrap-anywhere" title={descricao}>
          {descricao}
        </p>
      )}
      <p className="text-xs text-ink-muted">Data prevista: {formatOrderDate(data_prevista)}</p>
      <div className="flex items-center">
        <NextStep pedido={pedido} statuses={statuses} actions={actions} />
        <IconButton
          size="sm"
          label="Editar"
          className="ml-auto pointer-coarse:size-10"
          onClick={() => actions.onEdit(pedido)}
        >
          <Pencil />
        </IconButton>
        <IconButton
          size="sm"
          label="Excluir"
          className="hover:text-danger-ink pointer-coarse:size-10"
          onClick={() => actions.onDelete(pedido)}
        >
          <Trash2 />
        </IconButton>
      </div>
    </BoardCard>
  );
}

function NextStep({ pedido, statuses, actions }: Pick<OrderCardProps, 'pedido' | 'statuses' | 'actions'>) {
  const isApproved = isPedidoAtCode(pedido, 'aprovado', statuses);
  const isInWork = isPedidoAtCode(pedido, 'producao', statuses) && pedido.os_status === 'andamento';
  const busy = actions.isBusy(pedido);
  const look = { size: 'sm', className: 'pointer-coarse:h-10' } as const;

  if (isPedidoAtCode(pedido, 'orcamento', statuses)) {
    const ink = pedido.orcamento_id ? `${look.className} ${linked}` : look.className;
    return (
      <Button {...look} icon={<FileText />} className={ink} onClick={() => actions.onQuote(pedido)}>
        Orçamento
      </Button>
    );
  }
  if (isInWork || (isApproved && hasServiceOrder(pedido))) {
    return (
      <Button
        {...look}
        icon={<Wrench />}
        busy={busy}
        title="Abrir Ordem de Serviço"
        className={`${look.className} ${linked}`}
        onClick={() => actions.onServiceOrder(pedido)}
      >
        OS
      </Button>
    );
  }
  if (!isApproved) return null;
  return (
    <Button
      {...look}
      variant="primary"
      icon={<Wrench />}
      busy={busy}
      title="Converter em Ordem de Serviço"
      onClick={() => actions.onConvert(pedido)}
    >
      OS
    </Button>
  );
}

const linked = 'border-success text-success-ink hover:bg-success-soft';

/** Darkened: companies also choose light colours, and the words must stay legible. */
function tintedWith(color: string) {
  return {
    color: `color-mix(in srgb, ${color} 65%, var(--color-ink))`,
    backgroundColor: `color-mix(in srgb, ${color} 10%, var(--color-surface))`,
    borderColor: `color-mix(in srgb, ${color} 40%, var(--color-surface))`,
  };
}
