import { Building2, CalendarClock, CircleCheck, Tag, WalletCards } from 'lucide-react';
import { memo, type ReactNode } from 'react';
import { formatDateBR } from '../../data/dates.ts';
import { formatCentavos, formatCurrency } from '../../data/money.ts';
import { BoardCard } from '../../shell/board/board-card.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import { classes } from '../../shell/ui/classes.ts';
import type { Tone } from '../../shell/ui/tone.ts';
import { adjustmentCentavos, type ContaPagar } from '../conta-pagar-record.ts';
import { statusLook } from './payable-columns.ts';

interface ContaPagarCardProps {
  conta: ContaPagar;
  onOpen: (conta: ContaPagar) => void;
}

/** Isn't drawn again when another bill of a long board changes. */
export const ContaPagarCard = memo(function ContaPagarCard({ conta, onOpen }: ContaPagarCardProps) {
  const { id, descricao, status, tipo_conta, categoria_nome, fornecedor_nome, data_pagamento } = conta;
  const look = statusLook[status];
  const adjustment = adjustmentCentavos(conta);
  const chip = tipo_conta && (typeChips[tipo_conta] ?? { label: tipo_conta, tone: 'neutral' });
  return (
    <BoardCard id={id} name={descricao} onOpen={() => onOpen(conta)} className="space-y-1.5">
      <p className="line-clamp-2 font-medium wrap-anywhere" title={descricao}>
        {descricao}
      </p>
      <p className="flex items-baseline gap-2">
        <span className={classes('money text-base font-semibold', look.amount)}>{formatCurrency(conta.valor)}</span>
        {adjustment !== 0 && (
          <span className="money text-xs text-danger-ink">
            {adjustment > 0 && '+'}
            {formatCentavos(adjustment)}
          </span>
        )}
      </p>
      <Fact icon={<CalendarClock />} className={look.dueLine}>
        {status === 'pago' ? 'Venceu em' : 'Vence em'} {formatDateBR(conta.vencimento)}
      </Fact>
      {fornecedor_nome && <Fact icon={<Building2 />}>{fornecedor_nome}</Fact>}
      {status === 'pago' && data_pagamento && (
        <Fact icon={<CircleCheck />} className="text-success-ink">
          Pago em {formatDateBR(data_pagamento)}
        </Fact>
      )}
      {(chip || categoria_nome) && (
        <p className="flex flex-wrap gap-1">
          {chip && (
            <Badge tone={chip.tone}>
              <WalletCards />
              {chip.label}
            </Badge>
          )}
          {categoria_nome && (
            <Badge className="max-w-full">
              <Tag />
              <span className="truncate">{categoria_nome}</span>
            </Badge>
          )}
        </p>
      )}
    </BoardCard>
  );
});

function Fact({ icon, className, children }: { icon: ReactNode; className?: string; children: ReactNode }) {
  return (
    <p className={classes('flex gap-1.5 text-xs text-ink-muted [&>svg]:size-4 [&>svg]:shrink-0', className)}>
      {icon}
      <span className="min-w-0 wrap-anywhere">{children}</span>
    </p>
  );
}

const typeChips: Record<string, { label: string; tone: Tone }> = {
  operacional: { label: 'Operacional', tone: 'accent' },
  compra_mercadoria: { label: 'Mercadoria', tone: 'warning' },
  salario_colaborador: { label: 'Salário', tone: 'success' },
};
