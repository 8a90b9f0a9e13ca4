import { RefreshCw, UtensilsCrossed } from 'lucide-react';
import { useEffect, useState } from 'react';
import { useParams } from 'wouter';
import { keepText, readKeptText } from '../../data/browser-memory.ts';
import { isLoggedIn } from '../../data/session/session.ts';
import { guideBackGesture } from '../../shell/ui/back-gesture.ts';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { Loading } from '../../shell/ui/loading.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { PinScreen } from './access/pin-screen.tsx';
import { useTableAccess } from './access/use-table-access.ts';
import { ComandaList } from './comanda/comanda-list.tsx';
import { ComandaView } from './comanda/comanda-view.tsx';
import { GuestFrame } from './guest-frame.tsx';
import { Menu } from './menu/menu.tsx';
import { mesaPublicaKey, readAgain, type TableAccess } from './mesa-publica.ts';
import { type MesaPublica, staffWord, tableName } from './mesa-publica-record.ts';
import { useTableChannel } from './use-table-channel.ts';

/** What a guest opens with the table's QR card, without a login. */
export function TableOrderingPage() {
  // The system does so itself around a member of staff who looks at the page.
  useEffect(() => (isLoggedIn() ? undefined : guideBackGesture()), []);
  const { mesaId } = useParams<{ mesaId: string }>();
  return <Entrance key={mesaId} mesaId={mesaId} />;
}

function Entrance({ mesaId }: { mesaId: string }) {
  const { table, access, needsPin, isCheckingStoredPin, submitTablePin } = useTableAccess(mesaId);

  if (table.data && !needsPin) return <AtTheTable access={access} {...table.data} />;
  return (
    <main className="flex min-h-dvh items-center justify-center p-4">
      {table.isPending || isCheckingStoredPin ? (
        <Loading>Carregando...</Loading>
      ) : table.data ? (
        <PinScreen mesa={table.data.mesa} onSubmit={submitTablePin} />
      ) : (
        <EmptyState tone="danger" icon={<UtensilsCrossed />} title="Mesa não encontrada ou sem comandas abertas.">
          <Button size="lg" icon={<RefreshCw />} onClick={() => table.refetch()}>
            Tentar Novamente
          </Button>
        </EmptyState>
      )}
    </main>
  );
}

function AtTheTable({ access, mesa, comandas }: MesaPublica & { access: TableAccess }) {
  useTableChannel(access.mesaId);
  /** The one that the guest chose last. A phone reloads a tab that was out of sight. */
  const chosenKey = `comanda-escolhida-${access.mesaId}`;
  const [comandaId, setComandaId] = useState(() => readKeptText('sessionStorage', chosenKey));
  const [isInside, setInside] = useState(false);
  const isGone = comandaId !== '' && !comandas.some(({ id }) => id === comandaId);

  function choose(id: string) {
    keepText('sessionStorage', chosenKey, id);
    setComandaId(id);
    setInside(true);
  }

  function backToList() {
    setInside(false);
    void readAgain(mesaPublicaKey);
  }

  if (!mesa.pedidos_digital_habilitado) {
    return (
      <GuestFrame mesa={mesa} title="Cardápio">
        <Menu access={access} />
      </GuestFrame>
    );
  }
  if (isInside && !isGone) {
    return <ComandaView access={access} mesa={mesa} comandaId={comandaId} onBack={backToList} />;
  }
  return (
    <GuestFrame mesa={mesa} title={tableName(mesa)}>
      {isGone && (
        <Notice tone="warning" className="shrink-0 rounded-none">
          Sua comanda foi fechada ou mudou de mesa. Fale com o {staffWord(mesa)}.
        </Notice>
      )}
      <ComandaList mesa={mesa} comandas={comandas} isOwn={!isGone} onChoose={choose} />
    </GuestFrame>
  );
}
