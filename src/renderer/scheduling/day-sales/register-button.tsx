/*
 * Shows one button whose meaning follows the status query: closing while the register is open,
 * opening otherwise. A click only opens a dialog; closing is confirmed and written here, while
 * opening is left to OpenCaixaDialog. After closing, the register's data is refreshed.
 */
import { useQuery } from '@tanstack/react-query';
import { Lock, LockOpen } from 'lucide-react';
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { OpenCaixaDialog } from '../../sale/register/open-caixa-dialog.tsx';
import { refreshCaixa } from '../../sale/register/refresh-caixa.ts';
import { fecharCaixa, statusCaixaQuery } from '../../sales/caixa.ts';
import { isCaixaAberto } from '../../sales/caixa-record.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { toast } from '../../shell/ui/toast.ts';

/** Opens or closes the cash register. */
export function RegisterButton() {
  // Undefined until the status has been read; the button offers to open the register meanwhile.
  const { data: status } = useQuery(statusCaixaQuery());
  // One value for both dialogs, so that they cannot be open together.
  const [dialog, setDialog] = useState<'opening' | 'closing' | null>(null);
  const saving = useSave();

  // Runs once the user has confirmed. While it is saving, the button reads "Fechando...".
  function close() {
    void saving.run({
      async write(once) {
        await fecharCaixa(once({ valor: 0, observacoes: 'Fechado pelo histórico de comandas' }));
        // Awaited as part of the write, so the write is not finished before the refresh is. It
        // must follow fecharCaixa, or the state from before the closing would be read again.
        await refreshCaixa();
      },
      success: ['Caixa fechado', 'O caixa foi fechado com sucesso.'],
      failure: (error) => toast.error('Erro ao fechar caixa', apiErrorMessage(error)),
    });
  }

  return (
    <>
      {status && isCaixaAberto(status) ? (
        <Button
          variant="danger-outline"
          icon={<Lock />}
          busy={saving.isSaving && 'Fechando...'}
          onClick={() => setDialog('closing')}
        >
          Fechar caixa
        </Button>
      ) : (
        <Button variant="confirm" icon={<LockOpen />} onClick={() => setDialog('opening')}>
          Abrir caixa
        </Button>
      )}
      {dialog === 'closing' && (
        <ConfirmDialog
          title="Fechar caixa"
          description="Tem certeza que deseja fechar o caixa? Essa ação irá encerrar o caixa atual."
          confirmText="Fechar caixa"
          variant="destructive"
          onConfirm={close}
          onClose={() => setDialog(null)}
        />
      )}
      <OpenCaixaDialog isOpen={dialog === 'opening'} onOpenChange={(isOpen) => !isOpen && setDialog(null)} />
    </>
  );
}
