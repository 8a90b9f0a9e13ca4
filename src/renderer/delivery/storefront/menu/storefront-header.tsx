import { Info, LogOut, UserRound } from 'lucide-react';
import { useEffect, useRef } from 'react';
import { formatCentavos } from '../../../data/money.ts';
import { classes } from '../../../shell/ui/classes.ts';
import { ImageWithFallback } from '../kit/image-with-fallback.tsx';
import { timeWindowText } from '../rules/delivery-text-rules.ts';
import { firstLetter } from './first-letter.ts';

interface StorefrontHeaderProps {
  empresaNome: string;
  urlLogo: string | null;
  aberto: boolean;
  tempoPreparacaoMinutos: number;
  tempoEntregaMinutos: number;
  taxaEntregaCentavos?: number;
  /** Of the customer who is signed in. */
  clienteNome: string;
  onOpenInfo: () => void;
  onOpenAuth: () => void;
  onLogoutCliente: () => void;
}

export function StorefrontHeader({
  empresaNome,
  urlLogo,
  aberto,
  tempoPreparacaoMinutos,
  tempoEntregaMinutos,
  taxaEntregaCentavos = 0,
  clienteNome,
  onOpenInfo,
  onOpenAuth,
  onLogoutCliente,
}: StorefrontHeaderProps) {
  const header = usePublishedHeight();
  const time = timeWindowText(tempoEntregaMinutos || tempoPreparacaoMinutos);
  const firstName = clienteNome.trim().split(/\s+/)[0];
  return (
    <header ref={header} className="top-0 z-10 border-b border-line bg-surface not-short:sticky">
      <div className="mx-auto grid max-w-6xl grid-cols-[auto_1fr_auto] items-center gap-x-2 px-4 py-2.5 sm:gap-x-3">
        <ImageWithFallback
          src={urlLogo}
          loading="eager"
          className="row-span-2 size-11 rounded-control bg-sunken object-cover sm:size-12"
          semFoto={
            <span
              aria-hidden="true"
              className="row-span-2 flex size-11 items-center justify-center rounded-control bg-(--delivery-primary) text-lg font-semibold text-white sm:size-12"
            >
              {firstLetter(empresaNome)}
            </span>
          }
        />
        <h1 className="line-clamp-2 text-base leading-5 font-semibold sm:self-end">{empresaNome}</h1>
        <div className="flex sm:row-span-2 sm:gap-1">
          {firstName ? (
            <button
              type="button"
              title="Sair da conta"
              aria-label={`Sair da conta de ${firstName}`}
              onClick={onLogoutCliente}
              className={headerButton}
            >
              <span className="max-w-24 truncate sm:max-w-40">
                <span className="max-sm:hidden">Olá, </span>
                {firstName}
              </span>
              <LogOut className="size-4 shrink-0" />
            </button>
          ) : (
            <button type="button" onClick={onOpenAuth} className={headerButton}>
              <UserRound className="size-4 shrink-0 max-sm:hidden" />
              Entrar
            </button>
          )}
          <button type="button" aria-label="Informações da loja" onClick={onOpenInfo} className={headerButton}>
            <Info className="size-5 shrink-0" />
            <span className="max-sm:hidden">Informações</span>
          </button>
        </div>
        {/* On a phone under the buttons too, or a long first name would leave it no room. */}
        <p className="col-span-2 flex items-center gap-x-1 text-xs whitespace-nowrap text-ink-muted sm:col-span-1 sm:self-start">
          <span
            aria-hidden="true"
            className={classes('size-2 shrink-0 rounded-full', aberto ? 'bg-success' : 'bg-danger')}
          />
          <span className={classes('font-medium', aberto ? 'text-success-ink' : 'text-danger-ink')}>
            {aberto ? 'Aberto' : 'Fechado'}
          </span>
          {time && <span>{`· ${time}`}</span>}
          <span className="max-sm:hidden">
            {taxaEntregaCentavos > 0 ? `· Entrega ${formatCentavos(taxaEntregaCentavos)}` : '· Entrega grátis'}
          </span>
        </p>
      </div>
    </header>
  );
}

const headerButton =
  'inline-flex h-10 min-w-10 shrink-0 items-center justify-center gap-1.5 rounded-control px-2 text-sm font-medium text-ink-muted transition-colors hover:bg-sunken hover:text-ink';

/** Tells the menu's sticky chips and anchors how much of the window the header covers. */
function usePublishedHeight() {
  const header = useRef<HTMLElement>(null);
  useEffect(() => {
    const element = header.current;
    if (!element) return;
    const publish = () =>
      document.documentElement.style.setProperty('--altura-topo-delivery', `${element.offsetHeight}px`);
    const observer = new ResizeObserver(publish);
    observer.observe(element);
    return () => observer.disconnect();
  }, []);
  return header;
}
