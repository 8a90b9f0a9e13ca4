import { ArrowLeft, Flame, LoaderCircle, RefreshCw } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { Link } from 'wouter';
import { iconButtonClasses } from '../../../shell/ui/button-classes.ts';

interface KitchenTitleProps {
  isFetching: boolean;
  /** 0 before the first answer. */
  readAt: number;
  /** The counts. */
  children: ReactNode;
}

export function KitchenTitle({ isFetching, readAt, children }: KitchenTitleProps) {
  const [openedAt] = useState(Date.now);
  const state = isFetching ? 'Atualizando...' : `Sync ${clock.format(readAt || openedAt)}`;
  return (
    <div className="flex min-h-14 items-center gap-x-3 whitespace-nowrap max-md:flex-wrap max-md:pb-2">
      <Link href="/" title="Voltar" aria-label="Voltar" className={iconButtonClasses('quiet', 'md', 'my-1.5 size-11')}>
        <ArrowLeft />
      </Link>
      <Flame className="size-7 shrink-0" />
      <div className="mr-3">
        <h1 className="text-lg leading-6 font-semibold">Cozinha</h1>
        <p className="leading-4 text-ink-muted">Fila de Produção</p>
      </div>
      <div className="flex gap-2 max-md:order-last max-md:h-8 max-md:w-full md:gap-3">{children}</div>
      <span className="money ml-auto flex items-center gap-2 text-ink-muted" title={state}>
        {isFetching ? <LoaderCircle className="size-4 animate-spin" /> : <RefreshCw className="size-4" />}
        <span className="max-sm:sr-only sm:min-w-24">{state}</span>
      </span>
    </div>
  );
}

const clock = new Intl.DateTimeFormat('pt-BR', { timeStyle: 'medium' });
