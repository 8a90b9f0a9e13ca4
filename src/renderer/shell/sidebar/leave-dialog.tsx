import { logout } from '../../data/session/logout.ts';
import { validarSenhaProprietario } from '../../sales/vendas.ts';
import { ConfirmDialog } from '../confirm-dialog.tsx';
import { OwnerChangeDialog } from '../owner-password/owner-change-dialog.tsx';

interface LeaveDialogProps {
  /** The company wants the owner's password for a cancelled sale. */
  needsOwner: boolean;
  onClose: () => void;
}

/** Before a logout that cancels the sale on the counter. Mounted once per opening. */
export function LeaveDialog({ needsOwner, onClose }: LeaveDialogProps) {
  if (!needsOwner) {
    return (
      <ConfirmDialog
        title={TITLE}
        description={WAY_OUT}
        confirmText="Sair"
        variant="destructive"
        onConfirm={logout}
        onClose={onClose}
      />
    );
  }
  return (
    <OwnerChangeDialog
      titulo={TITLE}
      descricao={`${WAY_OUT} Para cancelá-la, digite a senha do proprietário.`}
      textoBotaoConfirmar="Sair"
      write={validarSenhaProprietario}
      fallback="Senha incorreta. Tente novamente."
      onDone={logout}
      onClose={onClose}
    />
  );
}

const TITLE = 'Sair sem concluir a venda?';
const WAY_OUT = 'Para continuar a venda do balcão depois, salve-a antes em Pré-Vendas.';
