import { Check, Star } from 'lucide-react';
import type { ReactNode } from 'react';
import { Badge } from '../../../shell/ui/badge.tsx';
import { Switch } from '../../../shell/ui/fields/switch.tsx';
import type { ProductForm } from '../use-product-form.ts';

export function ProductChannelsStep({ form }: { form: ProductForm }) {
  const { hasDeliveryAccess, hasComandasAccess } = form.access;
  const { delivery, produto_destaque_delivery } = form.values;
  return (
    <div className="space-y-2">
      {hasDeliveryAccess && (
        <Channel
          title="Disponível para Delivery"
          text="Este produto pode ser pedido via delivery?"
          {...form.field('delivery')}
        >
          {delivery && (
            <Badge tone="success">
              <Check />
              Ativo para delivery
            </Badge>
          )}
          {delivery && produto_destaque_delivery && (
            <Badge tone="violet">
              <Star />
              Em destaque no cardapio
            </Badge>
          )}
        </Channel>
      )}
      {hasComandasAccess && (
        <Channel
          title="Visível na Comanda Digital"
          text="Produto aparece no cardápio da comanda digital (mesas/atendimento)."
          {...form.field('visivel_comanda_digital')}
        />
      )}
      {hasDeliveryAccess && delivery && (
        <Channel
          title="Exibir em destaques do delivery"
          text="Produtos marcados aparecem primeiro na vitrine publica, em blocos de destaque."
          {...form.field('produto_destaque_delivery')}
        />
      )}
    </div>
  );
}

interface ChannelProps {
  title: string;
  text: string;
  value: boolean;
  onValueChange: (isOn: boolean) => void;
  /** Its badges. */
  children?: ReactNode;
}

function Channel({ title, text, value, onValueChange, children }: ChannelProps) {
  return (
    <div className="flex flex-wrap items-center gap-2 rounded-card bg-canvas px-4 py-3">
      <Switch className="grow" checked={value} onCheckedChange={onValueChange}>
        <span>
          <span className="block font-medium">{title}</span>
          <span className="block text-xs text-ink-muted">{text}</span>
        </span>
      </Switch>
      {children}
    </div>
  );
}
