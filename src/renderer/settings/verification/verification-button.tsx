import { ShieldCheck } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { todasFormasPagamentoQuery } from '../../data/company/formas-pagamento.ts';
import { verificacaoQuery } from '../../data/company/verificacao.ts';
import { queryClient } from '../../data/query-client.ts';
import { lazyDialog } from '../../shell/lazy-dialog.tsx';
import { Button } from '../../shell/ui/button.tsx';

/** No company can start its verification with the payment gateway for the time being. */
const IS_VERIFICATION_SUSPENDED = true;

const CompanyVerificationDialog = lazyDialog(
  () => import('./company-verification-dialog.tsx'),
  'CompanyVerificationDialog',
);

/** The way into the verification, under the words that its tab gives it. */
export function VerificationButton({ children }: { children: ReactNode }) {
  const [isOpen, setOpen] = useState(false);

  function close() {
    setOpen(false);
    void queryClient.invalidateQueries(verificacaoQuery());
    void queryClient.invalidateQueries(todasFormasPagamentoQuery());
  }

  return (
    <>
      <Button
        icon={<ShieldCheck />}
        disabled={IS_VERIFICATION_SUSPENDED}
        title={IS_VERIFICATION_SUSPENDED ? 'Verificação de empresa temporariamente indisponível' : undefined}
        onClick={() => setOpen(true)}
      >
        {children}
      </Button>
      {isOpen && <CompanyVerificationDialog open onOpenChange={close} onUnavailable={close} />}
    </>
  );
}
