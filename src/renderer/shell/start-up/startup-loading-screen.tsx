import { LoaderCircle } from 'lucide-react';
import { useEffect, useState } from 'react';
import { Card } from '../ui/card.tsx';
import { classes } from '../ui/classes.ts';
import { useDebounced } from '../use-debounced.ts';

const QUIET_MS = 120;

interface StartupLoadingScreenProps {
  message?: string;
  /** From 0 to 100. */
  progress?: number;
  visible?: boolean;
}

export function StartupLoadingScreen({
  message = 'Sincronizando informacoes da conta',
  progress = 0,
  visible = true,
}: StartupLoadingScreenProps) {
  const hasAppeared = useHasAppeared();
  const shownMessage = useDebounced(message, QUIET_MS);
  const percentage = Math.round(useHighest(progress));
  return (
    <main
      className={classes(
        'flex min-h-dvh items-center justify-center p-4 transition-opacity duration-500',
        visible && hasAppeared ? 'opacity-100' : 'opacity-0',
      )}
    >
      <Card className="w-full max-w-md p-8">
        <p className="text-xs font-semibold text-accent">Tolvarin</p>
        <h1 className="mt-2 text-xl font-semibold">Carregando sua conta</h1>
        <p className="mt-1 text-ink-muted">
          Estamos preparando seu ambiente e sincronizando os dados da empresa. Aguarde um instante.
        </p>
        <div className="mt-6 flex items-center gap-3" role="status">
          <LoaderCircle className="size-5 shrink-0 animate-spin text-accent" />
          <span className="min-w-0 flex-1">{shownMessage}</span>
          {percentage > 0 && <span className="money font-semibold">{percentage}%</span>}
        </div>
        <div className="mt-3 h-2 overflow-hidden rounded-full bg-sunken">
          <div
            className="h-full rounded-full bg-accent transition-[width] duration-500"
            style={{ width: `${Math.max(percentage, 4)}%` }}
          />
        </div>
      </Card>
    </main>
  );
}

function useHasAppeared(): boolean {
  const [hasAppeared, setHasAppeared] = useState(false);
  useEffect(() => {
    const frame = requestAnimationFrame(() => setHasAppeared(true));
    return () => cancelAnimationFrame(frame);
  }, []);
  return hasAppeared;
}

function useHighest(value: number): number {
  const [highest, setHighest] = useState(value);
  if (value > highest) setHighest(value);
  return Math.max(value, highest);
}
