import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { refusalMessage } from '../../../data/api-error.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { keptList } from '../../../shell/kept-list.ts';
import {
  cardapioPublicoQuery,
  comandaPublicaKey,
  enviarPedidoMesa,
  readAgain,
  type TableAccess,
} from '../mesa-publica.ts';
import { atMenuPrices, type PublicCart, type PublicCartLine, withoutSent } from '../public-cart.ts';

const BANNER_MS = 5000;

export type GuestOrder = ReturnType<typeof useGuestOrder>;

/** A guest's cart on its way to one comanda. It stays in the browser's tab until it is sent. */
export function useGuestOrder(access: TableAccess, comandaId: string, onSent: () => void) {
  const keptCart = keptList<PublicCartLine>(() => `pedido-comanda-${comandaId}`, 'sessionStorage');
  const chosen = keptCart.useItems();
  const menu = useQuery({ ...cardapioPublicoQuery(access), enabled: chosen.length > 0 });
  const cart = atMenuPrices(chosen, menu.data);
  const [failure, setFailure] = useState<{ reason: string } | null>(null);
  const [isSheetOpen, setSheetOpen] = useState(false);
  const [lastSent, setLastSent] = useState<PublicCart | null>(null);
  const sending = useSave();
  if (isSheetOpen && cart.length === 0) setSheetOpen(false);
  if (failure && cart.length === 0) setFailure(null);

  useEffect(() => {
    if (!lastSent) return;
    const timer = setTimeout(() => setLastSent(null), BANNER_MS);
    return () => clearTimeout(timer);
  }, [lastSent]);

  function send(): void {
    setFailure(null);
    void sending.run({
      write: async (once) => {
        const itens = cart.map(({ offline_id, item }) => ({ ...item, offline_id }));
        // Tells a retry from another order, whose guest is warned of having both.
        once(itens.map(({ offline_id }) => offline_id));
        await enviarPedidoMesa(access, comandaId, { itens });
        keptCart.change((present) => withoutSent(present, cart));
      },
      // The sheet tells of the failure, and may have been closed meanwhile.
      failure: (error) => {
        setFailure({ reason: refusalMessage(error, '') });
        setSheetOpen(true);
      },
      refresh: () => void readAgain(comandaPublicaKey),
      onSaved: () => {
        setSheetOpen(false);
        setLastSent(cart);
        onSent();
      },
    });
  }

  return {
    cart,
    setCart: (changed: PublicCart) => keptCart.change(() => changed),
    isSheetOpen,
    setSheetOpen,
    send,
    isSending: sending.isSaving,
    /** With the server's reason, where it gave one: trying again doesn't help against a locked bill. */
    failure,
    wasJustSent: lastSent !== null,
  };
}
