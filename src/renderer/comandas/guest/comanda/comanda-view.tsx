import { useQuery } from '@tanstack/react-query';
import { Activity, useState } from 'react';
import { useWayBack } from '../../../shell/ui/back-gesture.ts';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { Loading } from '../../../shell/ui/loading.tsx';
import { Notice } from '../../../shell/ui/notice.tsx';
import { GuestFrame } from '../guest-frame.tsx';
import { Menu } from '../menu/menu.tsx';
import { ProductAdder } from '../menu/product-adder.tsx';
import { comandaPublicaQuery, type TableAccess } from '../mesa-publica.ts';
import { type ComandaPublica, type MesaDoCliente, tableName } from '../mesa-publica-record.ts';
import { BottomBar, type GuestTab } from './bottom-bar.tsx';
import { ComandaBill } from './comanda-bill.tsx';
import { OrderSheet } from './order-sheet.tsx';
import { useGuestOrder } from './use-guest-order.ts';

interface ComandaViewProps {
  access: TableAccess;
  mesa: MesaDoCliente;
  comandaId: string;
  onBack: () => void;
}

/** One comanda's bill, and the menu to order from. */
export function ComandaView({ access, mesa, comandaId, onBack }: ComandaViewProps) {
  const { data: comanda, isPending, refetch } = useQuery(comandaPublicaQuery(access, comandaId));
  const [tab, setTab] = useState<GuestTab>('minha-comanda');
  const order = useGuestOrder(access, comandaId, () => setTab('minha-comanda'));
  const { cart, setCart } = order;
  useWayBack(() => (tab === 'cardapio' ? setTab('minha-comanda') : onBack()));

  function bill() {
    if (isPending) return <Loading>Carregando comanda...</Loading>;
    if (!comanda) return <ErrorState title="Não foi possível carregar a comanda." onRetry={refetch} />;
    const showsStatus = mesa.mostrar_status_pedido_cliente;
    return <ComandaBill comanda={comanda} showsStatus={showsStatus} onOpenMenu={() => setTab('cardapio')} />;
  }

  return (
    <GuestFrame
      mesa={mesa}
      title={comanda ? comandaTitle(comanda) : tableName(mesa)}
      onBack={onBack}
      bottomBar={<BottomBar tab={tab} onTabChange={setTab} cart={cart} onOpenOrder={() => order.setSheetOpen(true)} />}
    >
      {order.wasJustSent && (
        <Notice tone="success" role="alert" className="shrink-0 rounded-none">
          Pedido enviado! Aguarde a preparação.
        </Notice>
      )}
      {tab === 'minha-comanda' && bill()}
      {/* Hidden, the menu keeps its search and filter, and asks for nothing. */}
      <Activity mode={tab === 'cardapio' ? 'visible' : 'hidden'}>
        <Menu
          access={access}
          adder={(produto) => <ProductAdder produto={produto} cart={cart} onCartChange={setCart} />}
        />
      </Activity>
      {order.isSheetOpen && <OrderSheet order={order} canSend={comanda !== undefined} />}
    </GuestFrame>
  );
}

function comandaTitle({ numero, cliente_nome }: ComandaPublica): string {
  return cliente_nome ? `Comanda ${numero} · ${cliente_nome}` : `Comanda ${numero}`;
}
