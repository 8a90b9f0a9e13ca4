import { Lock, LockOpen } from 'lucide-react';
import { Switch } from '../../../shell/ui/fields/switch.tsx';

interface BlockSwitchProps {
  label: string;
  /** On is blocked. */
  checked: boolean;
  onCheckedChange: (blocked: boolean) => void;
}

export function BlockSwitch({ label, checked, onCheckedChange }: BlockSwitchProps) {
  const Icon = checked ? Lock : LockOpen;
  return (
    <Switch
      aria-label={label}
      title={label}
      checked={checked}
      onCheckedChange={onCheckedChange}
      className="flex-row-reverse gap-1.5"
    >
      <Icon className={checked ? 'size-4 text-danger-ink' : 'size-4 text-ink-muted'} />
    </Switch>
  );
}
