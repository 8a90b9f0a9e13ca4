import { OwnerChangeDialog } from '../../shell/owner-password/owner-change-dialog.tsx';
import { refreshComandas } from '../refresh-comandas.ts';

interface OwnerActionDialogProps {
  action: keyof typeof ownerActions;
  /** The server judges the password. */
  write: (senha: string) => Promise<unknown>;
  onDone: () => void;
  onClose: () => void;
}

/** A change to a comanda that takes the owner's password. */
export function OwnerActionDialog({ action, ...change }: OwnerActionDialogProps) {
  const { prompt, success, failure } = ownerActions[action];
  return (
    <OwnerChangeDialog
      {...prompt}
      {...change}
      success={success}
      fallback={failure}
      failureTitle={action === 'unlock' ? undefined : 'Erro'}
      refresh={refreshComandas}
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
