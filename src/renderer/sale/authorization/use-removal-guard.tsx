import { useQuery } from '@tanstack/react-query';
import { type ReactNode, useCallback, useState } from 'react';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { OwnerPasswordDialog } from '../../shell/owner-password/owner-password-dialog.tsx';
import { useOwnerPassword } from '../../shell/owner-password/use-owner-password.ts';
import { currentSale } from '../current-sale.ts';
import { isKeptElsewhere } from '../pre-sales/kept-elsewhere.ts';

/** Where the company wants it, each of these takes the owner's password. */
interface RemovalGuard {
  /** Runs a removal, otherwise at once. Stays the same between drawings. */
  guard: (removal: () => void) => void;
  /** For what takes the place of the cart: lines that are kept nowhere else would be cancelled by it. */
  guardCart: (replacement: () => void) => void;
  dialog: ReactNode;
}

export function useRemovalGuard(): RemovalGuard {
  const { solicitarSenha, modalProps } = useOwnerPassword();
  const { data: company, refetch } = useQuery(empresaAtualQuery());
  const [asked, setAsked] = useState<{ replacement: () => void } | null>(null);

  const decide = useCallback(
    async (removal: () => void, otherwise: () => void) => {
      // Right after a reload nobody knows the rule yet, and one that can't be read must not open a way around it.
      const rules = company ?? (await refetch({ cancelRefetch: false })).data;
      if (rules && !rules.solicitar_senha_cancelamento_pdv) otherwise();
      else solicitarSenha(removal);
    },
    [company, refetch, solicitarSenha],
  );
  const guard = useCallback((removal: () => void) => void decide(removal, removal), [decide]);

  function guardCart(replacement: () => void) {
    if (isKeptElsewhere(currentSale.get())) replacement();
    else void decide(replacement, () => setAsked({ replacement }));
  }

  const dialog = (
    <>
      <OwnerPasswordDialog
        {...modalProps}
        titulo="Confirmar cancelamento"
        descricao="Digite a senha do proprietário para remover o item ou cancelar a venda."
        textoBotaoConfirmar="Confirmar"
      />
      {asked && (
        <ConfirmDialog
          title="Substituir a venda em andamento?"
          description="Os itens que estão no carrinho serão perdidos. Para continuar depois, salve-os antes em Pré-Vendas."
          confirmText="Substituir"
          variant="destructive"
          onConfirm={asked.replacement}
          onClose={() => setAsked(null)}
        />
      )}
    </>
  );
  return { guard, guardCart, dialog };
}
