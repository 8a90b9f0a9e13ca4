import { TriangleExclamationPoint } from 'lucide-react';
import { formatCentavos, formatCurrency, toCentavos } from '../../data/money.ts';
import { AuthorizationDialog } from '../../shell/owner-password/authorization-dialog.tsx';
import type { OwnerPasswordPrompt } from '../../shell/owner-password/use-owner-password.ts';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Fact, FactList } from '../../shell/ui/fact-list.tsx';
import type { ExceededLimit } from './credit-limit.ts';

export function CreditLimitDialog({
  open,
  clienteNome,
  saldoDevedor = 0,
  limiteDevedor = 0,
  valorVenda = 0,
  ...prompt
}: OwnerPasswordPrompt & Partial<ExceededLimit>) {
  if (!open) return null;
  return (
    <AuthorizationDialog
      {...prompt}
      header={<DialogHeader tone="warning" icon={<TriangleExclamationPoint />} title="Limite de crédito excedido" />}
      field={{ label: 'Senha do proprietário para autorizar', placeholder: 'Digite a senha' }}
      button={{ label: 'Autorizar venda', busyLabel: 'Validando...' }}
    >
      <div className="rounded-card bg-canvas">
        {clienteNome && (
          <p className="truncate px-4 pt-3 text-base font-semibold" title={clienteNome}>
            {clienteNome}
          </p>
        )}
        <FactList>
          <Fact label="Limite:">{formatCurrency(limiteDevedor)}</Fact>
          <Fact label="Saldo em aberto:">{formatCurrency(saldoDevedor)}</Fact>
          <Fact label="Esta venda:">{formatCurrency(valorVenda)}</Fact>
          <Fact label="Novo saldo:" highlight className="text-danger-ink">
            {formatCentavos(toCentavos(saldoDevedor) + toCentavos(valorVenda))}
          </Fact>
        </FactList>
      </div>
    </AuthorizationDialog>
  );
}
