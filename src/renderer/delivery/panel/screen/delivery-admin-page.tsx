/*
 * Lays out the shop's delivery screen and holds what its parts share: the view mode, the open
 * dialog, the order on the map and whether the order sheet is up. The day's orders and the
 * selection come from one list object that goes to the header, the column and the details.
 * Choosing an order anywhere in the column runs through select, which moves the selection and then
 * brings the details into view. A manual order starts only after the store's link has been
 * checked.
 */
import { useQuery } from '@tanstack/react-query';
import { useCallback, useRef, useState } from 'react';
import { toastApiError } from '../../../data/api-error.ts';
import { queryClient } from '../../../data/query-client.ts';
import { lazyDialog } from '../../../shell/lazy-dialog.tsx';
import { DELIVERY_ORDER_SOUND, useDeliveryNotification } from '../../../shell/live/delivery-notifications.tsx';
import { useWatchedBoard } from '../../../shell/live/watched-board.ts';
import type { ViewMode } from '../../../shell/page/view-mode-toggle.tsx';
import { Notice } from '../../../shell/ui/notice.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { useCompanyId } from '../../../shell/use-company-id.ts';
import type { DeliveryOrder } from '../../pedido-delivery-record.ts';
import { MapDialog } from '../details/map-dialog.tsx';
import { OrderDialogs } from '../details/order-dialogs.tsx';
import { OrderPane } from '../details/order-pane.tsx';
import { OrderSheet } from '../details/order-sheet.tsx';
import { useIfoodSync } from '../ifood/use-ifood-sync.ts';
import { useIfoodWidget } from '../ifood/use-ifood-widget.ts';
import { useDayOrders } from '../orders/use-day-orders.ts';
import { useOrderActions } from '../orders/use-order-actions.ts';
import { deliverySettingsQuery } from '../settings/delivery-settings.ts';
import { normalizeDeliverySlug } from '../settings/delivery-slug.ts';
import { OrdersColumn } from './orders-column.tsx';
import { PanelHeader } from './panel-header.tsx';
import { WhatsappAlert } from './whatsapp-alert.tsx';

/**
 * Below this window width choosing an order opens the sheet: at 1023 it does, at 1024 the pane
 * beside the list is used.
 */
const NARROW_PX = 1024;

/**
 * The import sits inside a function, so loading this page doesn't by itself load the dialog's
 * code. The same goes for the two below.
 */
const DeliveryCouponsDialog = lazyDialog(
  () => import('../coupons/delivery-coupons-dialog.tsx'),
  'DeliveryCouponsDialog',
);
const DeliverySettingsDialog = lazyDialog(
  () => import('../settings/delivery-settings-dialog.tsx'),
  'DeliverySettingsDialog',
);
const ManualDeliveryOrderWizard = lazyDialog(
  () => import('../manual-order/manual-delivery-order-wizard.tsx'),
  'ManualDeliveryOrderWizard',
);

/** The shop's side of delivery, which stays open all evening. */
export function DeliveryAdminPage() {
  const companyId = useCompanyId();
  const list = useDayOrders();
  const actions = useOrderActions();
  const ifood = useIfoodSync();
  const slug = normalizeDeliverySlug(useQuery(deliverySettingsQuery()).data?.link_delivery);
  const [viewMode, setViewMode] = useState<ViewMode>('card');
  const [showsSheet, setShowsSheet] = useState(false);
  // Holds the order itself and not its id, so a refresh of the list doesn't swap the order under
  // an open map.
  const [mapped, setMapped] = useState<DeliveryOrder | null>(null);
  // One value for three dialogs, so no two of them can be open together. Each is mounted only
  // while its name is set, and closing unmounts it.
  const [dialog, setDialog] = useState<'coupons' | 'settings' | 'new-order' | null>(null);
  const pane = useRef<HTMLElement>(null);
  const { pedidosComSom } = useDeliveryNotification();
  useIfoodWidget();
  useWatchedBoard(DELIVERY_ORDER_SOUND);

  // Taken out of list so that the callback below depends on this function alone. Depending on list
  // would give a new callback whenever that object changes, and the memoised cards and rows would
  // all draw again.
  const { select: selectOrder } = list;
  const select = useCallback(
    (pedido: DeliveryOrder, isByKeyboard: boolean) => {
      selectOrder(pedido.id);
      // In low windows it scrolls as a whole.
      pane.current?.scrollTo(0, 0);
      // The width is read at the moment of choosing, so a resized window needs no listener. Focus
      // follows only the keyboard: someone who clicks keeps their place, someone who pressed a key
      // goes on in the details.
      if (window.innerWidth < NARROW_PX) setShowsSheet(true);
      else if (isByKeyboard) pane.current?.focus();
    },
    [selectOrder],
  );
  const close = () => setDialog(null);

  /** Also right after the page has opened, before it knows the store's link. */
  async function startOrder() {
    try {
      // Settings already in the query cache are used as they are; otherwise this waits for the
      // request, and a failure lands in the catch.
      const { link_delivery } = await queryClient.ensureQueryData(deliverySettingsQuery());
      // A dialog opened during the wait wins: with 'coupons' open the value stays 'coupons', with
      // null it becomes 'new-order'. The return also skips the missing-link message at the end.
      if (normalizeDeliverySlug(link_delivery)) return setDialog((open) => open ?? 'new-order');
    } catch (error) {
      // Returns as well, or a failed request would be followed by the message that no link is set
      // up.
      return toastApiError(toast.error, error, 'Não foi possível começar o pedido');
    }
    toast.error('Link do delivery nao configurado', 'Configure o link publico antes de criar um pedido manual.');
  }

  // The key on WhatsappAlert mounts it anew when the company changes, so no state carries over
  // from one company to the next.
  return (
    <main className="flex h-dvh flex-col">
      <PanelHeader
        list={list}
        ifood={ifood}
        viewMode={viewMode}
        onViewModeChange={setViewMode}
        onNewOrder={startOrder}
        onOpen={setDialog}
      />
      <WhatsappAlert key={companyId} companyId={companyId} />
      {ifood.isRefused && (
        <Notice tone="warning" role="alert" className="shrink-0 rounded-none px-4 md:px-6">
          <p className="font-normal">
            <strong className="font-semibold">O iFood não está conectado:</strong> os pedidos dele não chegam. Conecte
            de novo em Configurações, Integrações.
          </p>
        </Notice>
      )}
      <div className="flex min-h-0 flex-1">
        <OrdersColumn list={list} viewMode={viewMode} ringing={pedidosComSom} onSelect={select} />
        <OrderPane ref={pane} pedido={list.shown} actions={actions} onShowMap={setMapped} />
      </div>

      {list.shown && (
        <OrderSheet pedido={list.shown} actions={actions} isOpen={showsSheet} onClose={() => setShowsSheet(false)} />
      )}
      <OrderDialogs actions={actions} />
      {mapped && <MapDialog pedido={mapped} onClose={() => setMapped(null)} />}
      {dialog === 'coupons' && <DeliveryCouponsDialog isOpen onClose={close} />}
      {dialog === 'settings' && <DeliverySettingsDialog isOpen onClose={close} />}
      {dialog === 'new-order' && <ManualDeliveryOrderWizard open slug={slug} onClose={close} />}
    </main>
  );
}
