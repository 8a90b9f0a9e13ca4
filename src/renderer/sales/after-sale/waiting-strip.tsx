import { LoaderCircle } from 'lucide-react';
import { Notice } from '../../shell/ui/notice.tsx';

/** Stands above the details' footer while a request runs whose dialog has closed. */
export function WaitingStrip({ children }: { children: string }) {
  return (
    <Notice icon={<LoaderCircle className="animate-spin" />} className="shrink-0 rounded-none px-5">
      {children}
    </Notice>
  );
}
