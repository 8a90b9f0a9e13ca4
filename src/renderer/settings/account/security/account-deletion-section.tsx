/*
 * Lets users delete their own account after a confirmation. The first button only opens the
 * dialog; the one inside it runs the deletion through useSave. A success closes the dialog and
 * logs out, while a failure shows a toast and leaves the dialog open for another try.
 */
import { Trash } from 'lucide-react';
import { useState } from 'react';
import { toastApiError } from '../../../data/api-error.ts';
import { excluirConta } from '../../../data/session/account.ts';
import { logout } from '../../../data/session/logout.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { Confirmation, ConfirmationCancel } from '../../../shell/ui/dialogs/confirmation.tsx';
import { SectionCard } from '../../../shell/ui/section-card.tsx';
import { toast } from '../../../shell/ui/toast.ts';

export function AccountDeletionSection() {
  const [isAsking, setAsking] = useState(false);
  // Its isSaving holds the dialog in place: while the request runs, attempts to open or close it
  // are ignored, the cancel button is disabled and the delete button shows its busy text.
  const deletion = useSave();

  async function deleteOwnAccount() {
    const isDeleted = await deletion.run({
      write: excluirConta,
      success: ['Conta excluída', 'Sua conta foi excluída com sucesso.'],
      failure: (error) => toastApiError(toast.error, error, 'Erro', 'Falha ao excluir conta'),
      onSaved: () => setAsking(false),
    });
    // The result of the save decides here. After a refused deletion the account still exists, so
    // the session has to go on; logging out regardless would throw the user out along with the
    // error message.
    if (isDeleted) await logout();
  }

  return (
    <SectionCard icon={Trash} title="Excluir conta">
      <p className="text-ink-muted">
        Ao excluir sua conta, você perde o acesso ao Tolvarin e seus dados pessoais são removidos. Dados fiscais e
        financeiros são mantidos pelo prazo legal exigido (5 anos).
      </p>
      <Confirmation
        open={isAsking}
        onOpenChange={(open) => !deletion.isSaving && setAsking(open)}
        trigger={
          <Button variant="danger-outline" className="sm:self-start">
            Excluir minha conta
          </Button>
        }
        title="Excluir conta permanentemente?"
        description="Esta ação não pode ser desfeita. Sua conta será desativada imediatamente e você será desconectado. Dados pessoais serão removidos. Dados fiscais/financeiros são mantidos pelo prazo legal (5 anos)."
      >
        <ConfirmationCancel disabled={deletion.isSaving} />
        <Button variant="danger" busy={deletion.isSaving && 'Excluindo...'} onClick={deleteOwnAccount}>
          Sim, excluir minha conta
        </Button>
      </Confirmation>
    </SectionCard>
  );
}
