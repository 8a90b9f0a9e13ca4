import { Check } from 'lucide-react';
import { Button, type ButtonProps } from '../ui/button.tsx';

interface SaveButtonProps extends Omit<ButtonProps, 'onClick'> {
  onSave?: () => void;
  /** The save is running. */
  loading?: boolean;
}

export function SaveButton({ onSave, loading = false, children = 'Salvar', ...button }: SaveButtonProps) {
  return (
    <Button variant="confirm" icon={<Check />} busy={loading && 'Salvando...'} onClick={() => onSave?.()} {...button}>
      {children}
    </Button>
  );
}
