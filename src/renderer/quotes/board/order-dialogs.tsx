import type { Dispatch, SetStateAction } from 'react';
import { useLocation } from 'wouter';
import type { Cliente } from '../../customers/cliente-record.ts';
import { CustomerFormDialog } from '../../customers/form/customer-form-dialog.tsx';
import { CustomerPickerDialog } from '../../customers/picker/customer-picker-dialog.tsx';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { useListedCopy } from '../../shell/page/use-listed-copy.ts';
import { useMayOpen } from '../../shell/routing/use-may-open.ts';
import { OrcamentoDetailModal } from '../details/quote-detail-modal.tsx';
import { OrdemServicoDetailModal } from '../service-orders/service-order-detail-modal.tsx';
import { CustomerTypeDialog } from './customer-type-dialog.tsx';
import { DeleteOrderWithLinksDialog } from './delete-order-with-links-dialog.tsx';
import { OrderFormDialog } from './order-form-dialog.tsx';
import { OrderStatusFormDialog } from './order-status-form-dialog.tsx';
import { OrderStatusManagerDialog } from './order-status-manager-dialog.tsx';
import type { Pedido, StatusPedido } from './pedido-record.ts';
import { ServiceOrderOfPedido } from './service-order-of-pedido.tsx';
import type { useOrderConversion } from './use-order-conversion.ts';
import { useOrderDeletion } from './use-order-deletion.ts';

/** The one dialog that the board shows. */
export type OpenOrderDialog =
  | { kind: 'customerType' | 'customerSearch' | 'newCustomer' | 'statuses' }
  | { kind: 'newOrder'; cliente: Cliente }
  | { kind: 'status'; status: StatusPedido }
  | { kind: 'form' | 'quote' | 'serviceOrder' | 'convert' | 'delete'; pedido: Pedido }
  | { kind: 'convertedQuote'; id: string };

interface OrderDialogsProps {
  open: OpenOrderDialog | null;
  onOpen: Dispatch<SetStateAction<OpenOrderDialog | null>>;
  orders: readonly Pedido[] | undefined;
  conversion: ReturnType<typeof useOrderConversion>;
}

export function OrderDialogs({ open: opened, onOpen, orders, conversion }: OrderDialogsProps) {
  const [, navigate] = useLocation();
  const mayWriteQuotes = useMayOpen()('/orcamentos/novo');
  const confirmOrderDelete = useOrderDeletion();
  const pedido = useListedCopy(opened && 'pedido' in opened ? opened.pedido : null, orders);
  const open = opened && 'pedido' in opened && pedido ? { ...opened, pedido } : opened;

  /** A dialog closes after its answer may have opened the next one, which stays. */
  const close = () => onOpen((shown) => (shown === opened ? null : shown));
  const beginOrder = (cliente: Cliente) => onOpen({ kind: 'newOrder', cliente });

  const showQuote = (quoteId: string) => (
    <OrcamentoDetailModal
      key={quoteId}
      id={quoteId}
      onEditar={mayWriteQuotes ? ({ id }) => navigate(`/orcamentos/novo?editar=${encodeURIComponent(id)}`) : undefined}
      onFaturarNoCaixa={({ id }) => navigate(`/pos?orcamento=${encodeURIComponent(id)}`)}
      onConverterParaOS={conversion.convertQuoteToServiceOrder}
      onClose={close}
    />
  );

  switch (open?.kind) {
    case 'customerType':
      return (
        <CustomerTypeDialog
          onRegistered={() => onOpen({ kind: 'customerSearch' })}
          onNew={() => onOpen({ kind: 'newCustomer' })}
          onClose={close}
        />
      );
    case 'customerSearch':
      return (
        <CustomerPickerDialog
          isOpen
          onClienteSelect={beginOrder}
          onCreateCustomer={() => onOpen({ kind: 'newCustomer' })}
          onOpenChange={(isOpen) => !isOpen && close()}
        />
      );
    case 'newCustomer':
      return <CustomerFormDialog isOpen onCustomerSelect={beginOrder} onClose={close} />;
    case 'newOrder':
      return <OrderFormDialog initialCustomer={open.cliente} onClose={close} />;
    case 'form':
      return <OrderFormDialog key={open.pedido.id} pedido={open.pedido} onClose={close} />;
    case 'statuses':
      return <OrderStatusManagerDialog isOpen onClose={close} />;
    case 'status':
      return <OrderStatusFormDialog status={open.status} failure="Erro ao editar status" onClose={close} />;
    case 'quote':
      return open.pedido.orcamento_id ? (
        showQuote(open.pedido.orcamento_id)
      ) : (
        <ConfirmDialog
          title="Sem orçamento"
          description="Este pedido ainda não possui orçamento. Deseja criar agora?"
          confirmText="Criar orçamento"
          onConfirm={() => navigate(`/orcamentos/novo?pedido=${encodeURIComponent(open.pedido.id)}`)}
          onClose={close}
        />
      );
    case 'convertedQuote':
      return showQuote(open.id);
    case 'serviceOrder':
      return open.pedido.os_id ? (
        <OrdemServicoDetailModal id={open.pedido.os_id} onClose={close} />
      ) : (
        <ServiceOrderOfPedido pedido={open.pedido} onClose={close} />
      );
    case 'convert':
      return (
        <ConfirmDialog
          title="Confirmar conversão"
          description="Deseja converter este orçamento em Ordem de Serviço?"
          confirmText="Converter"
          onConfirm={() => conversion.convertQuoteFromCard(open.pedido)}
          onClose={close}
        />
      );
    case 'delete':
      return (
        <DeleteOrderWithLinksDialog
          orcamentoVinculado={Boolean(open.pedido.orcamento_id)}
          osVinculada={Boolean(open.pedido.os_status)}
          onConfirm={(links) => confirmOrderDelete(open.pedido, links)}
          onClose={close}
        />
      );
    default:
      return null;
  }
}
