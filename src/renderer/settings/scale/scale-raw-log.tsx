/*
 * Shows the raw lines received from the serial port, for finding out why a scale gives no weight.
 * A button opens the panel, which polls the log, scrolls to its end and can clear it.
 */
import { useQuery } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { scaleLogQuery } from './scale-calls.ts';

export function ScaleRawLog({ bridge }: { bridge: TolvarinBridge }) {
  // The panel is mounted only while this is true, so the polling of every 800 ms starts on opening
  // and ends on hiding.
  const [isShown, setShown] = useState(false);
  return (
    <div className="border-t border-line pt-2">
      <button
        type="button"
        aria-expanded={isShown}
        className="h-10 font-medium text-accent-ink hover:underline"
        onClick={() => setShown(!isShown)}
      >
        {isShown ? 'Ocultar log bruto' : 'Ver log bruto da porta serial'}
      </button>
      {isShown && <LogPanel bridge={bridge} />}
    </div>
  );
}

function LogPanel({ bridge }: { bridge: TolvarinBridge }) {
  // Until the first answer `lines` is a fresh empty array on each render. The effect below then
  // runs again, but its length check makes that harmless.
  const { data: lines = [], refetch } = useQuery(scaleLogQuery(bridge));
  const clearing = useSave();
  const log = useRef<HTMLDivElement>(null);

  useEffect(() => {
    // Follows the newest line at the bottom. An unchanged poll keeps the same array, because the
    // query library reuses equal data, so it doesn't scroll again. Clearing refetches at once
    // instead of waiting for the next poll.
    if (lines.length > 0) log.current?.scrollTo({ top: log.current.scrollHeight, behavior: 'smooth' });
  }, [lines]);

  return (
    <div className="rounded-card bg-canvas">
      <div className="flex items-center justify-between gap-2 py-1.5 pr-1.5 pl-4 text-xs text-ink-muted">
        dados recebidos (atualiza a cada 800ms)
        <Button
          variant="quiet"
          size="sm"
          onClick={() => clearing.run({ write: () => bridge.limparLogBalanca(), refresh: refetch })}
        >
          Limpar
        </Button>
      </div>
      <div ref={log} role="log" className="h-44 overflow-y-auto border-t border-line px-4 py-2 font-mono text-xs">
        {lines.length === 0 && <p className="text-ink-muted">Nenhum dado recebido ainda...</p>}
        {lines.map(({ ts, raw, parsed }, place) => (
          <p key={place} className="flex flex-wrap gap-x-3">
            <span className="text-ink-muted">{ts}</span>
            <span className="wrap-anywhere">{raw}</span>
            {parsed && <span className="text-success-ink">→ {parsed}</span>}
          </p>
        ))}
      </div>
    </div>
  );
}
