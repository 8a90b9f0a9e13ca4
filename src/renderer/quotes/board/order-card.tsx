import { FileText, Pencil, Phone, Trash2, Wrench } from 'lucide-react';
import { memo } from 'react';
import { phoneText } from '../../customers/picker/picker-texts.ts';
import { BoardCard } from '../../shell/board/board-card.tsx';
import { useMayOpen } from '../../shell/routing/use-may-open.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { hasServiceOrder, isClosedPedido, isPedidoAtCode, type OrderColumn } from './board-rules.ts';
import type { OpenOrderDialog } from './order-dialogs.tsx';
import { formatOrderDate, type Pedido, type StatusPedido } from './pedido-record.ts';

interface OrderCardProps {
  pedido: Pedido;
  column: OrderColumn;
  statuses: readonly StatusPedido[];
  /** Its quote is becoming a service order. */
  isConverting: boolean;
  /** Must stay the same: a card is only drawn again when something of it changes. */
  onOpen: (dialog: OpenOrderDialog) => void;
}

/** A pedido on the board, with the next step of its quote or service order. */
export const OrderCard = memo(function OrderCard(props: OrderCardProps) {
  const { pedido, column, statuses, onOpen } = props;
  const { id, cliente, descricao, data_prevista } = pedido;
  return (
    <BoardCard
      id={id}
      name={cliente.nome}
      isFixed={isClosedPedido(pedido, statuses)}
      opensByDoubleClick
      onOpen={() => onOpen({ kind: 'form', pedido })}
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
        <NextStep {...props} />
        <IconButton
          size="sm"
          label="Editar"
          className="ml-auto pointer-coarse:size-10"
          onClick={() => onOpen({ kind: 'form', pedido })}
        >
          <Pencil />
        </IconButton>
        <IconButton
          size="sm"
          label="Excluir"
          className="hover:text-danger-ink pointer-coarse:size-10"
          onClick={() => onOpen({ kind: 'delete', pedido })}
        >
          <Trash2 />
        </IconButton>
      </div>
    </BoardCard>
  );
});

function NextStep({ pedido, statuses, isConverting, onOpen }: OrderCardProps) {
  const mayWriteQuotes = useMayOpen()('/orcamentos/novo');
  const isApproved = isPedidoAtCode(pedido, 'aprovado', statuses);
  const isInWork = isPedidoAtCode(pedido, 'producao', statuses) && pedido.os_status === 'andamento';
  const look = { size: 'sm', className: 'pointer-coarse:h-10' } as const;

  if (isPedidoAtCode(pedido, 'orcamento', statuses)) {
    if (!pedido.orcamento_id && !mayWriteQuotes) return null;
    const ink = pedido.orcamento_id ? `${look.className} ${linked}` : look.className;
    return (
      <Button {...look} icon={<FileText />} className={ink} onClick={() => onOpen({ kind: 'quote', pedido })}>
        Orçamento
      </Button>
    );
  }
  if (isInWork || (isApproved && hasServiceOrder(pedido))) {
    return (
      <Button
        {...look}
        icon={<Wrench />}
        title="Abrir Ordem de Serviço"
        className={`${look.className} ${linked}`}
        onClick={() => onOpen({ kind: 'serviceOrder', pedido })}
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
      busy={isConverting}
      title="Converter em Ordem de Serviço"
      onClick={() => onOpen({ kind: 'convert', pedido })}
    >
      OS
    </Button>
  );
}

const linked = 'border-success text-success-ink hover:bg-success-soft';

/** Darkened: companies also choose light colours, and the words must stay legible. */
function tintedWith(color: string) {
  return {
    color: `color-mix(in srgb, ${color} 45%, var(--color-ink))`,
    backgroundColor: `color-mix(in srgb, ${color} 10%, var(--color-surface))`,
    borderColor: `color-mix(in srgb, ${color} 40%, var(--color-surface))`,
  };
}
