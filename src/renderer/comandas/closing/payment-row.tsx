import { X } from 'lucide-react';
import type { ReactNode } from 'react';
import { formatCentavos } from '../../data/money.ts';
import { IconButton } from '../../shell/ui/icon-button.tsx';

interface PaymentRowProps {
  icon: ReactNode;
  name: string;
  note?: string;
  centavos: number;
  removal: { label: string; disabled?: boolean; onClick: () => void };
}

export function PaymentRow({ icon, name, note, centavos, removal }: PaymentRowProps) {
  return (
    <li className="flex min-h-12 items-center gap-3 py-1 pr-1 pl-4 [&>svg]:shrink-0 [&>svg]:text-ink-muted">
      {icon}
      <div className="min-w-0 flex-1">
        <p className="truncate font-medium" title={name}>
          {name}
        </p>
        {note && <p className="text-xs text-ink-muted">{note}</p>}
      </div>
      <span className="money text-base font-semibold">{formatCentavos(centavos)}</span>
      <IconButton {...removal}>
        <X />
      </IconButton>
    </li>
  );
}
