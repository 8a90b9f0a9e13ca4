import { ArrowLeft } from 'lucide-react';
import type { ReactNode } from 'react';
import { websiteAddress } from '../../../settings.ts';
import { CashRegister } from '../../shell/ui/cash-register.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { companyName, type MesaDoCliente } from './mesa-publica-record.ts';

interface GuestFrameProps {
  mesa: MesaDoCliente;
  title: string;
  onBack?: () => void;
  bottomBar?: ReactNode;
  children: ReactNode;
}

/** One column, a phone's width or little more. Header and bottom bar stay; what stands between them scrolls by itself. */
export function GuestFrame({ mesa, title, onBack, bottomBar, children }: GuestFrameProps) {
  return (
    <div className="mx-auto flex h-dvh max-w-xl flex-col border-line sm:border-x">
      <header className="flex h-16 shrink-0 items-center gap-1 border-b border-line bg-surface px-4">
        {onBack && (
          <IconButton label="Voltar" className="-ml-3" onClick={onBack}>
            <ArrowLeft />
          </IconButton>
        )}
        <div className="min-w-0 flex-1">
          <p className="truncate text-xs text-ink-muted">{companyName(mesa)}</p>
          <h1 className="line-clamp-2 text-base leading-5 font-semibold wrap-anywhere" title={title}>
            {title}
          </h1>
        </div>
        <VendorBadge />
      </header>
      <main className="flex min-h-0 flex-1 flex-col">{children}</main>
      {bottomBar}
    </div>
  );
}

function VendorBadge() {
  return (
    <a
      href={`https://${websiteAddress.replace(/^https?:\/\//, '')}`}
      target="_blank"
      rel="noreferrer"
      className="flex shrink-0 flex-col items-end rounded-badge py-1 text-ink-muted hover:text-ink"
    >
      <span className="flex items-center gap-1 text-xs font-semibold">
        <CashRegister className="size-4 text-accent" />
        Tolvarin
      </span>
      <span className="text-2xs">{websiteAddress}</span>
    </a>
  );
}
