import type { ReactNode } from 'react';
import type { ContaBancariaCarteira } from '../../../data/company/carteira-record.ts';
import { Badge } from '../../../shell/ui/badge.tsx';
import { withoutGatewayName } from '../../verification/gateway-texts.ts';
import {
  gatewayValidationBadge,
  isRefusedAccount,
  payoutAccountSubtitle,
  payoutAccountTitle,
} from './payout-account-rules.ts';

/** A payout account and what the gateway thinks of it. Its children are further badges. */
export function AccountSummary({ account, children }: { account: ContaBancariaCarteira; children?: ReactNode }) {
  const validation = gatewayValidationBadge(account);
  const reason = isRefusedAccount(account) && withoutGatewayName(account.erro_validacao_gateway);
  return (
    <span className="block min-w-0 wrap-anywhere">
      <span className="block font-medium">{payoutAccountTitle(account)}</span>
      <span className="block text-ink-muted">{payoutAccountSubtitle(account)}</span>
      <span className="mt-1 flex flex-wrap gap-1.5 empty:hidden">
        {validation && <Badge tone={validation.tone}>{validation.label}</Badge>}
        {children}
      </span>
      {reason && <span className="mt-1 block text-xs font-medium text-danger-ink">{reason}</span>}
    </span>
  );
}
