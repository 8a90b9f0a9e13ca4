/*
 * Offers the actions on an open comanda and leaves their execution to the parent's callbacks.
 * Permissions decide whether adding, moving and finishing appear at all, while the state of the
 * comanda decides whether adding and finishing can be pressed. Changing the card and going back
 * are there for everyone.
 */
import { useQuery } from '@tanstack/react-query';
import { ArrowLeftRight, Check, Lock, Plus, ScanBarcode } from 'lucide-react';
import { Button } from '../../shell/ui/button.tsx';
import { usePermissions } from '../../shell/use-permissions.ts';
import { offeredExtras } from '../closing/bill.ts';
import type { Comanda } from '../comanda-record.ts';
import { comandasConfiguracoesQuery } from '../comandas-configuracoes.ts';
import { useMesaWording } from '../use-mesa-wording.ts';

interface ComandaDetailFooterProps {
  /** An open one. */
  comanda: Comanda;
  onAdd: () => void;
  onMove: () => void;
  onEditCard: () => void;
  onFinish: () => void;
  onBack: () => void;
}

/** On phones the buttons stand two by two under the main one, which leaves the screen to the lines. */
export function ComandaDetailFooter({
  comanda,
  onAdd,
  onMove,
  onEditCard,
  onFinish,
  onBack,
}: ComandaDetailFooterProps) {
  const { Mesa } = useMesaWording();
  const { temPermissao } = usePermissions();
  // The lock is stored as the time it was set. It stops only the adding of products here: moving,
  // changing the card and finishing stay possible, so a printed account can still be closed.
  const isLocked = Boolean(comanda.travada_em);
  // Undefined until the settings are read. With no lines and a cover of 500, finishing is
  // possible; with no lines and no cover it is not. A comanda that came without `itens` can't be
  // finished either.
  const settings = useQuery(comandasConfiguracoesQuery()).data;
  // Guests who ordered nothing may still owe the cover.
  const isBillable = comanda.itens && (comanda.itens.length > 0 || offeredExtras(settings).coverCentavos > 0);
  return (
    <footer className="flex shrink-0 flex-wrap gap-2 border-t border-line px-5 py-3 *:grow *:px-3 max-sm:*:h-12 max-sm:*:min-w-2/5">
      {temPermissao('comandas_itens:adicionar') && (
        <Button
          variant="primary"
          icon={isLocked ? <Lock /> : <Plus />}
          title={isLocked ? 'Conta já impressa — libere a mesa pra lançar mais itens' : undefined}
          disabled={isLocked}
          className="max-sm:w-full max-sm:text-base"
          onClick={onAdd}
        >
          {isLocked ? 'Mesa travada' : 'Adicionar Produto'}
        </Button>
      )}
      {temPermissao('comandas:trocar_mesa') && (
        <Button icon={<ArrowLeftRight />} onClick={onMove}>
          {comanda.mesa_id ? `Mudar de ${Mesa}` : `Alocar em ${Mesa}`}
        </Button>
      )}
      <Button icon={<ScanBarcode />} onClick={onEditCard}>
        {comanda.cartao_codigo_barras ? 'Trocar Cartão' : 'Alocar Cartão'}
      </Button>
      {temPermissao('comandas:fechar') && (
        <Button variant="confirm" icon={<Check />} disabled={!isBillable} onClick={onFinish}>
          Finalizar Comanda
        </Button>
      )}
      <Button onClick={onBack}>Voltar</Button>
    </footer>
  );
}
