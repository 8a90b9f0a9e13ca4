import { RefreshCw } from 'lucide-react';
import { IconButton } from '../../shell/ui/icon-button.tsx';

interface StoreTabHeadingProps {
  title: string;
  isLoading: boolean;
  onReload: () => void;
}

export function StoreTabHeading({ title, isLoading, onReload }: StoreTabHeadingProps) {
  return (
    <div className="flex items-center justify-between gap-2">
      <h3 className="text-base font-semibold">{title}</h3>
      <IconButton label="Recarregar" disabled={isLoading} onClick={onReload}>
        <RefreshCw className={isLoading ? 'animate-spin' : undefined} />
      </IconButton>
    </div>
  );
}
