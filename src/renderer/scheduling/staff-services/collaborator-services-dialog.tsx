/*
 * Shows one member's services in a modal that has no save button of its own, only a way to close
 * it.
 */
import { WandSparkles } from 'lucide-react';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { StaffServices } from './staff-services.tsx';

interface CollaboratorServicesDialogProps {
  isOpen: boolean;
  onClose: () => void;
  colaboradorId: string;
  colaboradorNome: string;
}

export function CollaboratorServicesDialog({
  isOpen,
  onClose,
  colaboradorId,
  colaboradorNome,
}: CollaboratorServicesDialogProps) {
  // The `key` remounts `StaffServices` when the id changes, so state held for one member is not
  // carried over to the next.
  return (
    <FormModal
      isOpen={isOpen}
      onClose={onClose}
      size="lg"
      className="sm:h-dvh"
      headerIcon={<WandSparkles />}
      title={`Serviços de ${colaboradorNome}`}
      cancelText="Fechar"
      hideSaveButton
    >
      <StaffServices key={colaboradorId} colaboradorId={colaboradorId} />
    </FormModal>
  );
}
