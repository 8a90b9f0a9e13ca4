import { ArrowLeft } from 'lucide-react';
import { type ReactNode, useEffect, useLayoutEffect } from 'react';
import { refusalMessage } from '../../data/api-error.ts';
import { guideBackGesture } from '../../shell/ui/back-gesture.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Loading } from '../../shell/ui/loading.tsx';
import { RoundPicture } from './round-picture.tsx';

interface BookingFrameProps {
  action?: ReactNode;
  /** Stands at the lower edge of a phone, within reach of the thumb. */
  footer?: ReactNode;
  /** A `BookingDialog`, while one is open. */
  dialog?: ReactNode;
  children: ReactNode;
}

/** One column for all booking pages, a phone's width or little more. */
export function BookingFrame({ action, footer, dialog, children }: BookingFrameProps) {
  useSystemFont();
  useEffect(guideBackGesture, []);
  const isResting = Boolean(dialog);
  useRest(isResting);
  return (
    <>
      <div inert={isResting} className="mx-auto flex min-h-dvh max-w-2xl flex-col">
        <header className="flex min-h-16 shrink-0 flex-wrap items-center gap-3 px-4 py-2">
          <span
            aria-hidden="true"
            className="flex size-9 items-center justify-center rounded-control bg-accent text-lg font-semibold text-white"
          >
            T
          </span>
          <p className="flex-1 text-base font-semibold">Tolvarin</p>
          {action}
        </header>
        <main className="flex-1 space-y-5 px-4 pb-6">{children}</main>
        {footer && (
          <footer className="sticky bottom-0 flex flex-col gap-2 border-t border-line bg-surface p-4 sm:rounded-t-card">
            {footer}
          </footer>
        )}
      </div>
      {dialog}
    </>
  );
}

export function BackButton({ onClick, disabled }: { onClick: () => void; disabled?: boolean }) {
  return (
    <Button icon={<ArrowLeft />} disabled={disabled} onClick={onClick}>
      Voltar
    </Button>
  );
}

export function CompanyCard({ nome, url_logo }: { nome: string; url_logo?: string | null }) {
  return (
    <section className="flex items-center gap-4 rounded-card bg-surface p-4 shadow-card">
      <RoundPicture url={url_logo} nome={nome} className="size-16 text-2xl" />
      <div className="min-w-0">
        <p className="text-sm text-ink-muted">Seja bem vindo(a) ao</p>
        <h1 className="text-xl font-semibold wrap-anywhere">{nome}</h1>
      </div>
    </section>
  );
}

export function BookingLoading() {
  useSystemFont();
  return (
    <main className="flex min-h-dvh items-center justify-center">
      <Loading>Carregando...</Loading>
    </main>
  );
}

/** For a link that leads nowhere, or a server out of reach. */
export function BookingError({ error, children }: { error: unknown; children?: ReactNode }) {
  useSystemFont();
  return (
    <main className="flex min-h-dvh items-center justify-center p-4">
      <section role="alert" className="w-full max-w-md rounded-card bg-surface p-6 text-center shadow-card">
        <h1 className="text-xl font-semibold">Erro</h1>
        <p className="mt-2 text-ink-muted">
          {refusalMessage(error, 'Não foi possível carregar os dados de agendamento')}
        </p>
        {children}
      </section>
    </main>
  );
}

/** Under a dialog the page doesn't scroll; afterwards it has the focus where it was. */
function useRest(isResting: boolean): void {
  useLayoutEffect(() => {
    if (!isResting) return;
    const opener = document.activeElement;
    document.documentElement.style.overflow = 'hidden';
    return () => {
      document.documentElement.style.overflow = '';
      if (opener instanceof HTMLElement) opener.focus({ preventScroll: true });
    };
  }, [isResting]);
}

/**
 * The interface's own font weighs half as much as all the rest of these pages. A phone's font needs no loading. It is never set
 * back: between two pages the browser would ask for the other font, and the system behind the login starts anew.
 */
function useSystemFont(): void {
  useLayoutEffect(() => document.documentElement.style.setProperty('--font-sans', 'system-ui, sans-serif'), []);
}
