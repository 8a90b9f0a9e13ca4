import { getDesktopBridge } from '../../../data/desktop-bridge.ts';
import { SyncSection } from './sync-section.tsx';
import { UpdateSection } from './update-section.tsx';

export function SystemToolsTab() {
  const bridge = getDesktopBridge();
  return (
    <div className="grid items-start gap-4 xl:grid-cols-2">
      <SyncSection />
      {bridge && <UpdateSection bridge={bridge} />}
    </div>
  );
}
