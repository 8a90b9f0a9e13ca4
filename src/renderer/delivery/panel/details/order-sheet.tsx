import type { ReactNode } from 'react';
import { writtenPhone } from '../../../data/written-phone.ts';
import { classes } from '../../../shell/ui/classes.ts';
import { SideSheet } from '../../../shell/ui/dialogs/side-sheet.tsx';
import { softTone, type Tone } from '../../../shell/ui/tone.ts';
import type { DeliveryOrder, DeliveryOrderItem } from '../../pedido-delivery-record.ts';
import { ifoodVoucherLabel } from '../ifood/ifood-order-rules.ts';
import { isScheduledOrder, orderForecastText } from '../ifood/order-forecast.ts';
import { OrderOriginBadge, OrderStatusBadge } from '../orders/order-badges.tsx';
import { isPickup } from '../orders/order-status-rules.ts';
import {
  countItems,
  customerDocument,
  deliveryExtraFeeCentavos,
  deliveryOrderAddressLine,
  itemBasePriceCentavos,
  orderPlacedLongText,
} from '../orders/order-texts.ts';
import type { OrderActions } from '../orders/use-order-actions.ts';
import { DeliveryOrderActions } from './order-actions.tsx';
import { ItemPicture, OrderOption } from './order-option.tsx';
import { OrderPayment } from './order-payment.tsx';
import { OrderSum } from './order-sum.tsx';

interface OrderSheetProps {
  pedido: DeliveryOrder;
  actions: OrderActions;
  isOpen: boolean;
  onClose: () => void;
}

/** An order in full, over the list of a narrow window. */
export function OrderSheet({ pedido, actions, isOpen, onClose }: OrderSheetProps) {
  const title = `Pedido #${pedido.numero_pedido}`;
  return (
    <SideSheet
      open={isOpen}
      onOpenChange={(open) => !open && onClose()}
      onBack={onClose}
      title={title}
      heading={
        <>
          <div className="flex flex-wrap items-center gap-x-2 gap-y-1">
            <span className="text-lg font-semibold">{title}</span>
            <OrderOriginBadge pedido={pedido} />
            <OrderStatusBadge pedido={pedido} />
          </div>
          <p className="truncate text-ink-muted">{pedido.cliente_nome}</p>
        </>
      }
      className="w-full max-sm:rounded-none sm:w-xl"
    >
      <div className="flex flex-col gap-5 pb-10">
        <Head pedido={pedido} actions={actions} />
        <Block title={isPickup(pedido) ? 'Retirada no Local' : 'Endereço de Entrega'}>
          {isPickup(pedido)
            ? 'Cliente irá retirar o pedido no estabelecimento'
            : deliveryOrderAddressLine(pedido) || 'Endereço não informado'}
          {pedido.ponto_referencia && <p className="text-ink-muted">Referência: {pedido.ponto_referencia}</p>}
        </Block>
        <Payment pedido={pedido} />
        <Items itens={pedido.itens ?? []} />
        <Totals pedido={pedido} />
        <Tiles pedido={pedido} />
      </div>
    </SideSheet>
  );
}

function Head({ pedido, actions }: Pick<OrderSheetProps, 'pedido' | 'actions'>) {
  const document = customerDocument(pedido);
  const voucher = ifoodVoucherLabel(pedido);
  return (
    <div className="flex flex-col gap-2">
      <p className="text-ink-muted">
        {pedido.cliente_nome} • {orderPlacedLongText(pedido.criado_em)}
      </p>
      {isScheduledOrder(pedido) && <Mark tone="violet">Pedido agendado para {orderForecastText(pedido)}</Mark>}
      {document && (
        <Mark tone="neutral">
          {document.label} do cliente: {document.text}
        </Mark>
      )}
      {voucher && <Mark tone="success">Voucher aplicado: {voucher}</Mark>}
      {pedido.observacoes && <Mark tone="warning">{pedido.observacoes}</Mark>}
      <DeliveryOrderActions
        pedido={pedido}
        actions={actions}
        size="lg"
        className="mt-2 max-sm:flex-col-reverse max-sm:items-stretch"
      />
    </div>
  );
}

function Payment({ pedido }: Pick<OrderSheetProps, 'pedido'>) {
  const { forma_pagamento_nome, valor_troco_centavos, valor_total_centavos } = pedido;
  return (
    <Block title="Pagamento">
      <OrderPayment pedido={pedido} />
      {forma_pagamento_nome && valor_troco_centavos > 0 && (
        <div className={classes('mt-2 rounded-control px-3 py-2', softTone.accent)}>
          <OrderSum label="Troco para" centavos={valor_troco_centavos} />
          <OrderSum label="Troco a devolver" centavos={valor_troco_centavos - valor_total_centavos} />
        </div>
      )}
    </Block>
  );
}

function Items({ itens }: { itens: readonly DeliveryOrderItem[] }) {
  return (
    <Block title="Itens do Pedido">
      {itens.length === 0 && 'Nenhum item neste pedido'}
      <ul className="divide-y divide-line">
        {itens.map((item) => (
          <Item key={item.id} item={item} />
        ))}
      </ul>
    </Block>
  );
}

function Item({ item }: { item: DeliveryOrderItem }) {
  const options = item.componentes ?? [];
  return (
    <li className="flex gap-3 py-3 first:pt-0 last:pb-0">
      <ItemPicture item={item} />
      <div className="min-w-0 flex-1">
        <p className="flex justify-between gap-3 text-base font-medium">
          {item.descricao || 'Produto'}
          <span className="shrink-0">
            {item.quantidade} {item.unidade || 'un'}
          </span>
        </p>
        <OrderSum label="Unitário:" centavos={item.preco_unitario_centavos} />
        {item.desconto_percentual > 0 && (
          <p className="flex justify-between gap-3">
            Desconto: <span className="font-medium">{item.desconto_percentual}%</span>
          </p>
        )}
        <OrderSum label="Total:" centavos={item.valor_centavos} />
        {options.length > 0 && (
          <div className="mt-1.5 text-ink-muted">
            <p className="text-xs font-medium">Componentes</p>
            <OrderSum label="Produto base:" centavos={itemBasePriceCentavos(item)} />
            <ul>
              {options.map((option, place) => (
                <OrderOption key={`${place} ${option.componente_nome}`} option={option} times="x" />
              ))}
            </ul>
          </div>
        )}
        {item.observacao && (
          <Mark tone="warning" className="mt-1.5">
            Observação: {item.observacao}
          </Mark>
        )}
      </div>
    </li>
  );
}

function Totals({ pedido }: Pick<OrderSheetProps, 'pedido'>) {
  const extraFee = deliveryExtraFeeCentavos(pedido);
  return (
    <section className="flex flex-col gap-1 rounded-card bg-canvas p-4">
      <p className="flex justify-between">
        Total de itens: <span className="font-medium">{countItems(pedido.itens)}</span>
      </p>
      <OrderSum label="Subtotal:" centavos={pedido.valor_subtotal_centavos} />
      {pedido.valor_desconto_centavos > 0 && <OrderSum label="Desconto:" centavos={-pedido.valor_desconto_centavos} />}
      <OrderSum label="Taxa de entrega:" centavos={pedido.valor_taxa_entrega_centavos} />
      {extraFee > 0 && <OrderSum label="Taxa adicional:" centavos={extraFee} />}
      <hr className="my-1 border-line" />
      <OrderSum label="Total:" centavos={pedido.valor_total_centavos} className="text-lg font-semibold" />
    </section>
  );
}

function Tiles({ pedido }: Pick<OrderSheetProps, 'pedido'>) {
  const document = customerDocument(pedido);
  const forecast = orderForecastText(pedido);
  return (
    <dl className="grid grid-cols-2 gap-2">
      <Tile label="Cliente">{pedido.cliente_nome || 'Não informado'}</Tile>
      <Tile label="Previsão">{forecast}</Tile>
      <Tile label="Telefone">{pedido.cliente_telefone ? writtenPhone(pedido.cliente_telefone) : 'Não informado'}</Tile>
      {document && <Tile label={document.label}>{document.text}</Tile>}
      {isScheduledOrder(pedido) && <Tile label="Agendamento">{forecast}</Tile>}
    </dl>
  );
}

function Tile({ label, children }: { label: string; children: ReactNode }) {
  return (
    <div className="rounded-control bg-canvas px-3 py-2">
      <dt className="text-xs text-ink-muted">{label}</dt>
      <dd className="font-medium wrap-anywhere">{children}</dd>
    </div>
  );
}

function Block({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section>
      <h3 className="mb-2 text-base font-semibold">{title}</h3>
      {children}
    </section>
  );
}

function Mark({ tone, className, children }: { tone: Tone; className?: string; children: ReactNode }) {
  return (
    <p
      className={classes(
        'rounded-control px-3 py-2 font-medium wrap-anywhere whitespace-pre-line',
        softTone[tone],
        className,
      )}
    >
      {children}
    </p>
  );
}
