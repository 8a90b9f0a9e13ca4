import { LockKeyhole } from 'lucide-react';
import type { ReactNode } from 'react';
import { DialogHeader } from '../ui/dialogs/dialog-header.tsx';
import { AuthorizationDialog } from './authorization-dialog.tsx';
import type { OwnerPasswordPrompt } from './use-owner-password.ts';

interface OwnerPasswordDialogProps extends OwnerPasswordPrompt {
  titulo?: string;
  descricao?: ReactNode;
  textoBotaoConfirmar?: string;
  /** What is confirmed deletes something. */
  isDeletion?: boolean;
}

export function OwnerPasswordDialog({
  open,
  titulo = 'Confirmação do Proprietário',
  descricao = 'Esta ação requer a senha do proprietário para continuar.',
  textoBotaoConfirmar = 'Confirmar',
  isDeletion = false,
  ...prompt
}: OwnerPasswordDialogProps) {
  if (!open) return null;
  return (
    <AuthorizationDialog
      {...prompt}
      header={<DialogHeader icon={<LockKeyhole />} title={titulo} />}
      field={{ label: 'Senha do Proprietário', placeholder: 'Digite a senha do proprietário', required: true }}
      button={{ label: textoBotaoConfirmar, busyLabel: 'Aguarde...', variant: isDeletion ? 'danger' : 'primary' }}
    >
      <div className="text-ink-muted">{descricao}</div>
    </AuthorizationDialog>
  );
}
