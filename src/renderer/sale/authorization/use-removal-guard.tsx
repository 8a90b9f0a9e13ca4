import { useQuery } from '@tanstack/react-query';
import { type ReactNode, useCallback } from 'react';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import { currentSale } from '../current-sale.ts';
import { OwnerPasswordDialog } from './owner-password-dialog.tsx';
import { useOwnerPassword } from './use-owner-password.ts';

interface RemovalGuard {
  /** Runs a removal at once, or after the owner's password where the company wants it. Stays the same between drawings. */
  guard: (removal: () => void) => void;
  /** The same for what takes the place of the cart: lines that are kept nowhere else would be cancelled by it. */
  guardCart: (replacement: () => void) => void;
  dialog: ReactNode;
}

export function useRemovalGuard(): RemovalGuard {
  const { solicitarSenha, modalProps } = useOwnerPassword();
  const asksPassword = Boolean(useQuery(empresaAtualQuery()).data?.solicitar_senha_cancelamento_pdv);
  const guard = useCallback(
    (removal: () => void) => (asksPassword ? solicitarSenha(removal) : removal()),
    [asksPassword, solicitarSenha],
  );

  function guardCart(replacement: () => void) {
    const { items, preVendaId, orcamentoId, os } = currentSale.get();
    const isKept = items.length === 0 || preVendaId || orcamentoId || os;
    return isKept ? replacement() : guard(replacement);
  }

  const dialog = (
    <OwnerPasswordDialog
      {...modalProps}
      titulo="Confirmar cancelamento"
      descricao="Digite a senha do proprietário para remover o item ou cancelar a venda."
      textoBotaoConfirmar="Confirmar"
    />
  );
  return { guard, guardCart, dialog };
}
