import { Button } from '../../shell/ui/button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';

export function ReadFailure({ onRetry, children }: { onRetry: () => unknown; children: string }) {
  return (
    <Notice tone="danger">
      <div className="flex flex-wrap items-center justify-between gap-2">
        {children}
        <Button size="sm" onClick={() => onRetry()}>
          Tentar Novamente
        </Button>
      </div>
    </Notice>
  );
}
