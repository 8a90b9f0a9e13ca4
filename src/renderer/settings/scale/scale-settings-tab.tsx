/*
 * Reads the saved port and the scale's status through the desktop bridge, then shows the
 * connection controls and the raw log in one card.
 */
import { Scale } from 'lucide-react';
import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { getDesktopBridge } from '../../data/desktop-bridge.ts';
import { SectionCard } from '../../shell/ui/section-card.tsx';
import { useSettingsRead } from '../frame/use-settings-read.ts';
import { WhenRead } from '../frame/when-read.tsx';
import { scaleQuery } from './scale-calls.ts';
import { ScaleConnection } from './scale-connection.tsx';
import { ScaleRawLog } from './scale-raw-log.tsx';

export function ScaleSettingsTab() {
  const bridge = getDesktopBridge();
  // Without a bridge nothing is rendered, so the component below can rely on having one.
  return bridge && <ScaleSettings bridge={bridge} />;
}

function ScaleSettings({ bridge }: { bridge: TolvarinBridge }) {
  // ScaleConnection is mounted once this has data, so its port field starts from the saved port
  // instead of an empty one.
  const scale = useSettingsRead(scaleQuery(bridge));
  return (
    <WhenRead reads={[scale]}>
      <SectionCard
        icon={Scale}
        title="Balança por Peso"
        description="Integração com balança serial (Toledo BP-15 e similares). Ao selecionar um produto vendido por peso, o sistema lê o peso automaticamente da balança."
      >
        {scale.data && <ScaleConnection bridge={bridge} {...scale.data} />}
        <ScaleRawLog bridge={bridge} />
        <p className="text-xs text-ink-muted">Disponível apenas no app desktop Tolvarin.</p>
      </SectionCard>
    </WhenRead>
  );
}
