import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { OwnerPasswordDialog } from '../../sale/authorization/owner-password-dialog.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { refreshComandas } from '../refresh-comandas.ts';

interface OwnerActionDialogProps {
  action: keyof typeof ownerActions;
  /** The server judges the password. */
  write: (senha: string) => Promise<unknown>;
  onDone: () => void;
  onClose: () => void;
}

/** A change to a comanda that takes the owner's password. Mounted once per opening. */
export function OwnerActionDialog({ action, write, onDone, onClose }: OwnerActionDialogProps) {
  const { prompt, success, failure } = ownerActions[action];
  const [error, setError] = useState<string | null>(null);
  const saving = useSave();

  function confirm(senha: string) {
    setError(null);
    void saving.run({
      write: () => write(senha),
      success,
      failure(reason) {
        const message = apiErrorMessage(reason, failure);
        setError(message);
        if (action !== 'unlock') toast.error('Erro', message);
      },
      refresh: refreshComandas,
      onSaved: onDone,
    });
  }

  return (
    <OwnerPasswordDialog
      open
      {...prompt}
      erro={error}
      isLoading={saving.isSaving}
      onConfirm={confirm}
      onClose={onClose}
    />
  );
}

export const comandaEditNews = {
  success: ['Comanda atualizada', 'Os dados da comanda foram atualizados.'],
  failure: 'Erro ao atualizar comanda',
} as const;

const ownerActions = {
  cancel: {
    prompt: {
      titulo: 'Cancelar comanda',
      descricao: 'Essa ação exige a senha do proprietário. A comanda será marcada como cancelada.',
      textoBotaoConfirmar: 'Confirmar cancelamento',
    },
    success: ['Comanda cancelada', 'A comanda foi cancelada com sucesso.'],
    failure: 'Erro ao cancelar comanda',
  },
  unlock: {
    prompt: {
      titulo: 'Liberar mesa',
      descricao: 'A conta desta mesa já foi impressa. Com a senha do proprietário, a mesa volta a aceitar itens novos.',
      textoBotaoConfirmar: 'Liberar mesa',
    },
    success: ['Mesa liberada', 'Já dá pra lançar itens de novo.'],
    failure: 'Não foi possível liberar a mesa.',
  },
  changeCard: {
    prompt: {
      titulo: 'Trocar cartão da comanda',
      descricao: 'Essa ação exige a senha do proprietário, igual ao cancelamento de comanda.',
      textoBotaoConfirmar: 'Confirmar troca',
    },
    ...comandaEditNews,
  },
} as const;
