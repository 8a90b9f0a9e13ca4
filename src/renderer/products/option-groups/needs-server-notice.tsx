import { CloudOff } from 'lucide-react';
import { Notice } from '../../shell/ui/notice.tsx';

export function NeedsServerNotice() {
  return (
    <Notice tone="warning" icon={<CloudOff />}>
      Os componentes precisam de conexão com o servidor.
    </Notice>
  );
}
