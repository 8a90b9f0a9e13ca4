import { ArrowLeft } from 'lucide-react';
import { Button } from '../../shell/ui/button.tsx';

/** Leads from a form to the dialog before it. */
export function BackLink({ onClick }: { onClick: () => void }) {
  return (
    <Button variant="quiet" icon={<ArrowLeft />} className="-mt-2 mb-2 -ml-4" onClick={onClick}>
      Voltar
    </Button>
  );
}
