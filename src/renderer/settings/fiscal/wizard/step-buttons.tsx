import { ArrowLeft } from 'lucide-react';
import type { ReactNode } from 'react';
import { Button } from '../../../shell/ui/button.tsx';
import { SaveBar } from '../../frame/settings-form.tsx';

/** The foot of a step: the way back, then its main button. */
export function StepButtons({ onBack, children }: { onBack?: () => void; children: ReactNode }) {
  return (
    <SaveBar>
      {onBack && (
        <Button icon={<ArrowLeft />} onClick={onBack} className="md:mr-auto">
          Voltar
        </Button>
      )}
      {children}
    </SaveBar>
  );
}
