import { UtensilsCrossed } from 'lucide-react';
import { formatCentavos } from '../../../data/money.ts';
import { CachedImage } from '../../../shell/cached-image.tsx';
import type { DeliveryOrderItem, DeliveryOrderItemComponent } from '../../pedido-delivery-record.ts';

/** "Extras: Ovo ×2 +R$ 5,00" */
export function OrderOption({ option, times }: { option: DeliveryOrderItemComponent; times: string }) {
  const { grupo_nome, componente_nome, quantidade = 1, preco_unitario_centavos = 0 } = option;
  return (
    <li>
      {grupo_nome}: {componente_nome}
      {quantidade > 1 && ` ${times}${quantidade}`}
      {preco_unitario_centavos > 0 && <span className="money"> +{formatCentavos(preco_unitario_centavos)}</span>}
    </li>
  );
}

export function ItemPicture({ item }: { item: DeliveryOrderItem }) {
  const none = (
    <span className="flex size-12 shrink-0 items-center justify-center rounded-control bg-sunken text-ink-faint">
      <UtensilsCrossed className="size-5" />
    </span>
  );
  return (
    <CachedImage
      url={item.url_imagem}
      alt=""
      className="size-12 shrink-0 rounded-control object-cover"
      fallback={none}
    />
  );
}
