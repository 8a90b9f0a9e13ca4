import { Pencil, Trash } from 'lucide-react';
import { ConfirmDialog } from '../../../shell/confirm-dialog.tsx';
import { Badge } from '../../../shell/ui/badge.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { couponDiscountText, couponUsesText, type DeliveryCoupon, plainReais } from './delivery-coupon-record.ts';

interface CouponCardProps {
  cupom: DeliveryCoupon;
  onEdit: () => void;
  onDelete: () => void;
}

export function CouponCard({ cupom, onEdit, onDelete }: CouponCardProps) {
  const { nome, codigo, ativo, valor_minimo_pedido_centavos } = cupom;
  return (
    <li aria-label={nome} className="rounded-card bg-canvas p-3">
      <div className="flex items-start gap-1">
        <div className="min-w-0 flex-1">
          <p className="truncate text-base font-semibold" title={nome}>
            {nome}
          </p>
          <div className="mt-1 flex flex-wrap gap-1.5">
            <Badge className="max-w-full truncate border border-line-strong bg-surface font-mono">{codigo}</Badge>
            {!ativo && <Badge tone="warning">Inativo</Badge>}
          </div>
        </div>
        <IconButton label={`Editar ${nome}`} onClick={onEdit}>
          <Pencil />
        </IconButton>
        <ConfirmDialog
          trigger={
            <IconButton label={`Excluir ${nome}`}>
              <Trash />
            </IconButton>
          }
          title="Excluir cupom"
          description={`Deseja remover o cupom "${nome}"?`}
          confirmText="Excluir"
          variant="destructive"
          onConfirm={onDelete}
        />
      </div>
      <p className="mt-2 font-medium">{couponDiscountText(cupom)}</p>
      <dl className="mt-2 grid grid-cols-2 gap-2">
        <Fact name="Pedido mínimo" value={plainReais(valor_minimo_pedido_centavos)} />
        <Fact name="Usos" value={couponUsesText(cupom)} />
      </dl>
    </li>
  );
}

function Fact({ name, value }: { name: string; value: string }) {
  return (
    <div className="rounded-control bg-surface px-3 py-1.5">
      <dt className="text-xs text-ink-muted">{name}</dt>
      <dd className="font-medium tabular-nums">{value}</dd>
    </div>
  );
}
