/*
 * Shows the member responsible for an order with a button to remove them, or a button to pick one
 * when there is none. The choice belongs to the parent; only whether the picker is open is kept
 * here.
 */
import { UserPlus, X } from 'lucide-react';
import { useState } from 'react';
import { Button } from '../../../shell/ui/button.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { StaffPickerModal } from '../../../staff/staff-picker-modal.tsx';
import type { ServiceOrderDraft } from './service-order-draft.ts';

interface StaffMemberProps {
  value: ServiceOrderDraft['colaborador'];
  /**
   * Gets null when the member is removed. From a picked member only id and nome are passed on,
   * which is all the draft holds.
   */
  onValueChange: (colaborador: ServiceOrderDraft['colaborador']) => void;
}

/** Who is responsible for a service order. */
export function StaffMember({ value, onValueChange }: StaffMemberProps) {
  // Set to false only by the picker's onClose; selecting a member reports the choice and leaves
  // this as it is.
  const [isPicking, setPicking] = useState(false);
  // The test is on the member, not on the name, so one stored without a name can still be removed.
  return (
    <section className="min-w-0">
      <h2 className="mb-1.5 font-medium">
        Colaborador <span className="font-normal text-ink-muted">(opcional)</span>
      </h2>
      {value ? (
        <div className="flex items-center rounded-control bg-canvas pl-4 wrap-anywhere">
          <span className="min-w-0 flex-1 py-2.5">{value.nome}</span>
          <IconButton label="Remover colaborador" onClick={() => onValueChange(null)}>
            <X />
          </IconButton>
        </div>
      ) : (
        <Button icon={<UserPlus />} className="w-full max-md:h-12" onClick={() => setPicking(true)}>
          Selecionar colaborador
        </Button>
      )}
      <StaffPickerModal
        isOpen={isPicking}
        onClose={() => setPicking(false)}
        onColaboradorSelect={({ id, nome }) => onValueChange({ id, nome })}
      />
    </section>
  );
}
