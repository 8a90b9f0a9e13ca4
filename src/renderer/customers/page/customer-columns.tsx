import { User } from 'lucide-react';
import { toCentavos } from '../../data/money.ts';
import type { TableColumn } from '../../shell/page/table-layout.ts';
import { Amount } from '../../shell/ui/amount.tsx';
import type { Cliente } from '../cliente-record.ts';

export const customerColumns: TableColumn<Cliente>[] = [
  {
    title: 'Cliente',
    cell: ({ nome }) => (
      <span className="flex items-center gap-2">
        <User className="size-4 shrink-0 text-ink-faint" />
        {nome}
      </span>
    ),
  },
  { title: 'Valor em aberto', align: 'right', cell: ({ saldo_devedor }) => balance(saldo_devedor, 'text-warning-ink') },
  {
    title: 'Crédito',
    align: 'right',
    from: 'lg',
    cell: ({ saldo_credito }) => balance(saldo_credito, 'text-success-ink'),
  },
  { title: 'Limite', align: 'right', from: 'xl', cell: ({ limite_devedor }) => balance(limite_devedor) },
];

function balance(reais: number, emphasis?: string) {
  return (
    <span className={emphasis && reais > 0 ? emphasis : 'font-normal text-ink-muted'}>
      <Amount centavos={toCentavos(reais)} />
    </span>
  );
}
