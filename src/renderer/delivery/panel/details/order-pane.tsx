import { MapPin, MousePointerClick, PackageOpen, Phone, Store, User } from 'lucide-react';
import type { ReactNode, Ref } from 'react';
import { formatCentavos } from '../../../data/money.ts';
import { writtenPhone } from '../../../data/written-phone.ts';
import { Badge } from '../../../shell/ui/badge.tsx';
import { Button } from '../../../shell/ui/button.tsx';
import { Card } from '../../../shell/ui/card.tsx';
import { classes } from '../../../shell/ui/classes.ts';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { Notice } from '../../../shell/ui/notice.tsx';
import { solidTone } from '../../../shell/ui/tone.ts';
import type { DeliveryOrder, DeliveryOrderItem } from '../../pedido-delivery-record.ts';
import { ifoodVoucherLabel } from '../ifood/ifood-order-rules.ts';
import { isScheduledOrder, orderForecastText } from '../ifood/order-forecast.ts';
import { OrderOriginBadge, OrderStatusBadge } from '../orders/order-badges.tsx';
import { deliveryOrderStatusBadge, isPickup } from '../orders/order-status-rules.ts';
import {
  countItems,
  customerDocument,
  deliveryExtraFeeCentavos,
  deliveryOrderAddressLine,
  orderPlacedLongText,
} from '../orders/order-texts.ts';
import type { OrderActions } from '../orders/use-order-actions.ts';
import { DeliveryOrderActions } from './order-actions.tsx';
import { ItemPicture, OrderOption } from './order-option.tsx';
import { OrderPayment } from './order-payment.tsx';
import { OrderSum } from './order-sum.tsx';

interface OrderPaneProps {
  pedido: DeliveryOrder | undefined;
  actions: OrderActions;
  onShowMap: (pedido: DeliveryOrder) => void;
  /** Takes the focus of who chose the order by keyboard. */
  ref: Ref<HTMLElement>;
}

/** An order in full, beside the list. */
export function OrderPane({ pedido, actions, onShowMap, ref }: OrderPaneProps) {
  if (!pedido) {
    return (
      <section className="grid min-w-0 flex-1 place-content-center max-md:hidden">
        <EmptyState icon={<MousePointerClick />} title="Selecione um pedido para ver os detalhes" />
      </section>
    );
  }
  return (
    <section
      ref={ref}
      tabIndex={-1}
      aria-label={`Pedido #${pedido.numero_pedido}`}
      className="flex min-w-0 flex-1 flex-col gap-4 overflow-y-auto p-4 outline-none max-lg:px-gutter-4 max-md:hidden lg:not-short:overflow-hidden"
    >
      <Head pedido={pedido} actions={actions} />
      {/* With the key, what scrolls begins at its top with each order. */}
      <div key={pedido.id} className="flex min-h-0 flex-1 flex-col gap-4 short:flex-none lg:flex-row">
        <Items itens={pedido.itens ?? []} />
        <div className="-m-1 flex shrink-0 flex-col gap-4 p-1 *:shrink-0 lg:bar-outside lg:w-72 lg:overflow-y-auto">
          <Delivery pedido={pedido} onShowMap={onShowMap} />
          <Payment pedido={pedido} />
          <Summary pedido={pedido} />
        </div>
      </div>
    </section>
  );
}

function Head({ pedido, actions }: Pick<OrderPaneProps, 'actions'> & { pedido: DeliveryOrder }) {
  const { tone } = deliveryOrderStatusBadge(pedido);
  return (
    <Card className="relative shrink-0 overflow-hidden px-5 pt-5 pb-4">
      <span className={classes('absolute inset-x-0 top-0 h-1', solidTone[tone])} />
      <div data-above-toasts className="flex flex-wrap items-center justify-between gap-x-4 gap-y-3">
        <div className="min-w-0">
          <div className="flex items-center gap-2">
            <h2 className="text-2xl font-semibold tabular-nums">#{pedido.numero_pedido}</h2>
            <OrderOriginBadge pedido={pedido} />
            <OrderStatusBadge pedido={pedido} />
          </div>
          <p className="mt-0.5 flex gap-1 text-ink-muted">
            <span className="truncate" title={pedido.cliente_nome}>
              {pedido.cliente_nome}
            </span>
            <span className="shrink-0">· {orderPlacedLongText(pedido.criado_em)}</span>
          </p>
        </div>
        <DeliveryOrderActions pedido={pedido} actions={actions} />
      </div>
      {pedido.observacoes && (
        <Notice tone="warning" className="mt-3">
          {/* The height cuts a long note amid its fifth line, so that more is seen to follow. */}
          <p
            key={pedido.id}
            className="wrap-anywhere whitespace-pre-line lg:not-short:max-h-22.5 lg:not-short:overflow-y-auto"
          >
            {pedido.observacoes}
          </p>
        </Notice>
      )}
    </Card>
  );
}

function Items({ itens }: { itens: readonly DeliveryOrderItem[] }) {
  return (
    <Card className="flex min-w-0 flex-col p-0 lg:min-h-0 lg:flex-1">
      <header className="flex shrink-0 items-baseline justify-between gap-2 border-b border-line px-5 py-3">
        <h3 className="text-base font-semibold">Itens do Pedido</h3>
        <span className="text-ink-muted">{countItems(itens)} itens</span>
      </header>
      {itens.length === 0 ? (
        <EmptyState icon={<PackageOpen />} title="Nenhum item neste pedido" />
      ) : (
        <ul className="divide-y divide-line px-5 lg:min-h-0 lg:overflow-y-auto lg:px-gutter-5">
          {itens.map((item) => (
            <Item key={item.id} item={item} />
          ))}
        </ul>
      )}
    </Card>
  );
}

function Item({ item }: { item: DeliveryOrderItem }) {
  return (
    <li className="flex gap-3 py-3">
      <ItemPicture item={item} />
      <div className="min-w-0 flex-1 wrap-anywhere">
        <p className="text-base font-medium">{item.descricao || 'Produto'}</p>
        <ul className="text-ink-muted">
          {(item.componentes ?? []).map((option, place) => (
            <OrderOption key={`${place} ${option.componente_nome}`} option={option} times="×" />
          ))}
        </ul>
        {item.observacao && (
          <p className="mt-1 rounded-badge bg-warning-soft px-2 py-1 text-warning-ink">
            <strong className="font-semibold">Obs:</strong> {item.observacao}
          </p>
        )}
      </div>
      <div className="flex shrink-0 flex-col items-end gap-1">
        <Badge className="text-sm">×{item.quantidade}</Badge>
        <span className="money font-semibold">{formatCentavos(item.valor_centavos)}</span>
        {item.desconto_percentual > 0 && <Badge tone="danger">-{item.desconto_percentual}%</Badge>}
      </div>
    </li>
  );
}

function Delivery({ pedido, onShowMap }: Pick<OrderPaneProps, 'onShowMap'> & { pedido: DeliveryOrder }) {
  const document = customerDocument(pedido);
  const forecast = orderForecastText(pedido);
  return (
    <SideCard title={isPickup(pedido) ? 'Retirada' : 'Entrega'}>
      {isPickup(pedido) ? (
        <Line icon={<Store />}>Retirada no estabelecimento</Line>
      ) : (
        <Line icon={<MapPin />}>
          {deliveryOrderAddressLine(pedido) || 'Endereço não informado'}
          {pedido.ponto_referencia && (
            <span className="block text-ink-muted">Referência: {pedido.ponto_referencia}</span>
          )}
          <Button variant="quiet" size="sm" className="-ml-2.5 flex text-accent" onClick={() => onShowMap(pedido)}>
            Ver no mapa
          </Button>
        </Line>
      )}
      <hr className="border-line" />
      <Line icon={<User />}>
        {pedido.cliente_nome || '—'}
        {document && (
          <span className="block text-ink-muted">
            {document.label}: {document.text}
          </span>
        )}
      </Line>
      {pedido.cliente_telefone && <Line icon={<Phone />}>{writtenPhone(pedido.cliente_telefone)}</Line>}
      {pedido.cancelamento_cliente_solicitado && (
        <Notice tone="danger" className="px-3 py-2">
          Cliente solicitou cancelamento via iFood
        </Notice>
      )}
      {isScheduledOrder(pedido) && (
        <p>
          Agendamento: <strong className="font-semibold">{forecast}</strong>
        </p>
      )}
      <p>
        Previsão: <strong className="font-semibold">{forecast}</strong>
      </p>
      {pedido.localizador && (
        <p>
          Localizador: <strong className="font-semibold">{pedido.localizador}</strong>
        </p>
      )}
    </SideCard>
  );
}

function Payment({ pedido }: { pedido: DeliveryOrder }) {
  const { forma_pagamento_nome, valor_troco_centavos } = pedido;
  return (
    <SideCard title="Pagamento">
      <OrderPayment pedido={pedido} />
      {forma_pagamento_nome && valor_troco_centavos > 0 && (
        <OrderSum label="Troco para" centavos={valor_troco_centavos} className="text-accent-ink" />
      )}
    </SideCard>
  );
}

function Summary({ pedido }: { pedido: DeliveryOrder }) {
  const voucher = ifoodVoucherLabel(pedido);
  const extraFee = deliveryExtraFeeCentavos(pedido);
  const { valor_desconto_centavos, valor_total_centavos, valor_troco_centavos } = pedido;
  return (
    <SideCard title="Resumo">
      <OrderSum label="Subtotal" centavos={pedido.valor_subtotal_centavos} />
      {voucher && (
        <p className="flex justify-between gap-3 text-success-ink">
          Voucher
          <span className="truncate font-medium" title={voucher}>
            {voucher}
          </span>
        </p>
      )}
      {valor_desconto_centavos > 0 && <OrderSum label="Desconto" centavos={-valor_desconto_centavos} />}
      <OrderSum label="Taxa de entrega" centavos={pedido.valor_taxa_entrega_centavos} />
      {extraFee > 0 && <OrderSum label="Taxa adicional" centavos={extraFee} />}
      <OrderSum
        label="Total"
        centavos={valor_total_centavos}
        className="rounded-control bg-success-soft px-3 py-2 text-lg font-semibold text-success-ink"
      />
      {valor_troco_centavos > 0 && (
        <OrderSum
          label="Troco a devolver"
          centavos={valor_troco_centavos - valor_total_centavos}
          className="text-accent-ink"
        />
      )}
    </SideCard>
  );
}

function SideCard({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Card className="flex flex-col gap-2 px-4 py-3">
      <h3 className="text-base font-semibold">{title}</h3>
      {children}
    </Card>
  );
}

function Line({ icon, children }: { icon: ReactNode; children: ReactNode }) {
  return (
    <div className="flex gap-2 [&>svg]:mt-0.5 [&>svg]:size-4 [&>svg]:shrink-0 [&>svg]:text-ink-muted">
      {icon}
      <div className="min-w-0 wrap-anywhere">{children}</div>
    </div>
  );
}
