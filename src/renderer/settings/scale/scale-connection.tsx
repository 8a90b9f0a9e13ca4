/*
 * Lets the user pick a serial port, connect or disconnect the scale and test a reading. What is
 * connected comes from the `status` prop, while the chosen port and the last reading are local
 * state. After connecting or disconnecting, the scale query is invalidated, and its new answer
 * switches the buttons and the status box. A test reading changes nothing stored, so it needs no
 * refresh.
 */
import { Plug, Unplug, Weight } from 'lucide-react';
import { useState } from 'react';
import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import type { ScaleStatus } from '../../../ipc/empresa-bridge.ts';
import { queryClient } from '../../data/query-client.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { connectScale, disconnectScale, kilogramsText, scaleQuery, testReading } from './scale-calls.ts';
import { SerialPortField } from './serial-port-field.tsx';

interface ScaleConnectionProps {
  bridge: TolvarinBridge;
  savedPort: string | null;
  status: ScaleStatus;
}

export function ScaleConnection({ bridge, savedPort, status }: ScaleConnectionProps) {
  // The saved port is just the starting value. A later change of the prop doesn't reach this
  // state, which is why `disconnect` empties it by hand.
  const [port, setPort] = useState(savedPort ?? '');
  const [reading, setReading] = useState<string | null>(null);
  const connecting = useSave();
  // Separate from `connecting`, so that a running test doesn't mark the disconnect button as busy.
  const weighing = useSave();
  // Invalidating is what brings a new status, as the query's data doesn't go stale with time.
  const refresh = () => queryClient.invalidateQueries(scaleQuery(bridge));

  function connect() {
    // Removes the previous weight first, so that it can't be taken for a result of the new
    // connection.
    setReading(null);
    void connecting.run({
      write: () => connectScale(bridge, port),
      success: ['Balança conectada!', `Conectado em ${port}.`],
      failure: 'Falha na conexão',
      refresh,
    });
  }

  function disconnect() {
    void connecting.run({
      write: () => disconnectScale(bridge),
      success: 'Balança desconectada.',
      refresh,
      // Runs on success alone: if disconnecting fails, the port and the reading stay as they are.
      onSaved() {
        setPort('');
        setReading(null);
      },
    });
  }

  function weigh() {
    setReading(null);
    // `onSaved` gets the text that testReading answers. After a failure the reading stays null and
    // no weight is shown.
    void weighing.run({ write: () => testReading(bridge), failure: 'Sem leitura', onSaved: setReading });
  }

  return (
    <>
      <ScaleStatusBox savedPort={savedPort} status={status} />
      <SerialPortField
        bridge={bridge}
        savedPort={savedPort}
        disabled={status.connected}
        value={port}
        onValueChange={setPort}
      />
      <div className="flex flex-wrap gap-2">
        {status.connected ? (
          <>
            <Button icon={<Unplug />} busy={connecting.isSaving} onClick={disconnect}>
              Desconectar
            </Button>
            <Button variant="primary" icon={<Weight />} busy={weighing.isSaving} onClick={weigh}>
              Testar Leitura
            </Button>
          </>
        ) : (
          <Button variant="primary" icon={<Plug />} busy={connecting.isSaving} disabled={!port} onClick={connect}>
            Conectar
          </Button>
        )}
      </div>
      {reading && (
        <Notice icon={<Weight />}>
          Peso lido: <b className="money text-base font-semibold">{reading}</b>
        </Notice>
      )}
    </>
  );
}

function ScaleStatusBox({ savedPort, status }: Omit<ScaleConnectionProps, 'bridge'>) {
  const { connected, portName, weight, stable } = status;
  // A live connection comes before the saved port, and each case returns, so the order decides.
  // The system's port name is preferred, with the saved one as a fallback.
  if (connected) {
    return (
      <Notice tone="success">
        <div className="flex flex-wrap items-baseline gap-x-3">
          <span>Conectada</span>
          <span className="font-mono text-xs">{portName ?? savedPort}</span>
          {weight !== null && <span className="money ml-auto">{`${kilogramsText(weight)}${stable ? '' : ' ⚠'}`}</span>}
        </div>
      </Notice>
    );
  }
  // A saved port without a connection is a warning, unlike the neutral notice for no port at all.
  if (savedPort) return <Notice tone="warning">Porta {savedPort} configurada mas desconectada</Notice>;
  return (
    <Notice icon={<Unplug />} className="bg-canvas text-ink-muted">
      Nenhuma balança configurada
    </Notice>
  );
}
