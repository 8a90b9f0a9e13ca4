import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { refusalMessage } from '../../../data/api-error.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import {
  cardapioPublicoQuery,
  comandaPublicaKey,
  enviarPedidoMesa,
  readAgain,
  type TableAccess,
} from '../mesa-publica.ts';
import { atMenuPrices, type PublicCart, withoutSent } from '../public-cart.ts';

const BANNER_MS = 5000;

export type GuestOrder = ReturnType<typeof useGuestOrder>;

/** A guest's cart on its way to one comanda. */
export function useGuestOrder(access: TableAccess, comandaId: string, onSent: () => void) {
  const [chosen, setCart] = useState<PublicCart>([]);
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
      write: (once) => {
        // A line is the same one in a retry, also when its price has changed since.
        const itens = cart.map(({ key, item }) => ({
          ...item,
          offline_id: once({ key, quantidade: item.quantidade }).offline_id,
        }));
        return enviarPedidoMesa(access, comandaId, { itens });
      },
      // The sheet tells of the failure, and may have been closed meanwhile.
      failure: (error) => {
        setFailure({ reason: refusalMessage(error, '') });
        setSheetOpen(true);
      },
      refresh: () => void readAgain(comandaPublicaKey),
      onSaved: () => {
        setCart((present) => withoutSent(present, cart));
        setSheetOpen(false);
        setLastSent(cart);
        onSent();
      },
    });
  }

  return {
    cart,
    setCart,
    isSheetOpen,
    setSheetOpen,
    send,
    isSending: sending.isSaving,
    /** With the server's reason, where it gave one: trying again doesn't help against a locked bill. */
    failure,
    wasJustSent: lastSent !== null,
  };
}
