import { usePermissions } from '../../shell/use-permissions.ts';
import { StartComandaPix } from '../closing/pix/start-comanda-pix.ts';
import { useComandaClosing } from '../closing/use-comanda-closing.tsx';
import { ComandaDetailModal } from '../details/comanda-detail-modal.tsx';
import { MesaFormDialog } from '../mesa-form/mesa-form-dialog.tsx';
import { NewComandaModal } from '../opening/new-comanda-modal.tsx';
import { AddComandaItemsModal } from '../ordering/add-comanda-items-modal.tsx';
import { ComandasSettingsPanel } from '../settings/comandas-settings-panel.tsx';
import { MesaDetailModal } from '../table/mesa-detail-modal.tsx';
import { ComandaCardReadDialog } from './comanda-card-read-dialog.tsx';
import type { ScreenDialogs } from './use-screen-dialogs.ts';
import type { ScreenLists } from './use-screen-lists.ts';

interface ComandasDialogsProps {
  dialogs: ScreenDialogs;
  lists: ScreenLists;
  onCode: (code: string) => void;
}

/** They stay mounted with the screen, for drafts and orders on their way outlive an opening. */
export function ComandasDialogs({ dialogs: { shown, open, close, setOrdering }, lists, onCode }: ComandasDialogsProps) {
  const { temPermissao } = usePermissions();
  const closing = useComandaClosing({ onClosed: () => close('comanda', 'mesa') });
  const mesa = latest(shown?.mesa, lists.mesas);
  const comanda = latest(shown?.comanda, lists.open);

  return (
    <StartComandaPix value={closing.startPix}>
      <MesaDetailModal
        isOpen={shown?.name === 'mesa'}
        mesa={mesa ?? null}
        onEditarMesa={temPermissao('comandas_mesas:atualizar') ? () => open({ name: 'mesa-form', mesa }) : undefined}
        onNovaComanda={temPermissao('comandas:criar') ? () => open({ name: 'new-comanda', mesa }) : undefined}
        onFecharComanda={closing.fechar}
        isClosing={closing.isClosing}
        onClose={() => close('mesa')}
      />
      <ComandaDetailModal
        isOpen={shown?.name === 'comanda'}
        comanda={comanda ?? null}
        isLoading={closing.isClosing}
        onAdicionarProduto={() => setOrdering(true)}
        onVerPedido={() => setOrdering(true)}
        onFecharComanda={closing.fechar}
        onClose={() => close('comanda')}
      />
      <AddComandaItemsModal
        isOpen={Boolean(shown?.isOrdering)}
        comanda={comanda ?? null}
        onClose={() => setOrdering(false)}
      />
      <NewComandaModal
        isOpen={shown?.name === 'new-comanda'}
        mesas={lists.mesas}
        mesaPreSelecionada={mesa}
        mesaObrigatoria={Boolean(mesa)}
        cartaoInicialCodigo={shown?.cardCode}
        onClose={() => close('new-comanda')}
      />
      <MesaFormDialog isOpen={shown?.name === 'mesa-form'} mesa={mesa} onClose={() => close('mesa-form')} />
      <ComandasSettingsPanel isOpen={shown?.name === 'settings'} onClose={() => close('settings')} />
      {shown?.name === 'card-read' && <ComandaCardReadDialog onCode={onCode} onClose={() => close('card-read')} />}
      {closing.dialogs}
    </StartComandaPix>
  );
}

/** A record that has left its list stays in its dialog as it was chosen. */
function latest<Chosen extends { id: string }>(chosen: Chosen | undefined, list: readonly Chosen[]) {
  return chosen && (list.find(({ id }) => id === chosen.id) ?? chosen);
}
