import { Check, UserRound } from 'lucide-react';
import { StorefrontDialog } from '../kit/storefront-dialog.tsx';
import { StorefrontPrimaryButton } from '../kit/storefront-primary-button.tsx';
import { StorefrontSecondaryButton } from '../kit/storefront-secondary-button.tsx';

interface AccountChoiceDialogProps {
  open: boolean;
  onClose: () => void;
  onEntrarConta: () => void;
  onContinuarConvidado: () => void;
}

export function AccountChoiceDialog({ open, onClose, onEntrarConta, onContinuarConvidado }: AccountChoiceDialogProps) {
  return (
    <StorefrontDialog
      open={open}
      titulo="Como você quer continuar?"
      icone={<UserRound />}
      onFechar={onClose}
      rodape={
        <>
          <StorefrontPrimaryButton onClick={onEntrarConta}>Entrar na minha conta</StorefrontPrimaryButton>
          <StorefrontSecondaryButton onClick={onContinuarConvidado}>Continuar sem conta</StorefrontSecondaryButton>
        </>
      }
    >
      <ul className="mt-3 mb-4 flex flex-col gap-2 text-ink">
        {advantages.map((text) => (
          <li key={text} className="flex items-center gap-2.5">
            <Check className="size-4 shrink-0 text-success" />
            {text}
          </li>
        ))}
      </ul>
      Sem conta também dá: é só informar nome e telefone no final.
    </StorefrontDialog>
  );
}

const advantages = ['Endereços salvos pra próxima vez', 'Acompanhar seus pedidos', 'Usar seu saldo na loja'];
