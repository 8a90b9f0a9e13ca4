import { CalendarCheck } from 'lucide-react';
import type { useForm } from '../../../shell/form/use-form.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { DialogBody } from '../../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../../shell/ui/dialogs/dialog-footer.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { TextArea } from '../../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { BookingDialog } from '../booking-dialog.tsx';
import type { CustomerData } from './customer-form.ts';

interface ConfirmDialogProps {
  form: ReturnType<typeof useForm<CustomerData, CustomerData>>;
  confirmText: string;
  onClose: () => void;
  onConfirm: () => void;
}

export function ConfirmDialog({ form, confirmText, onClose, onConfirm }: ConfirmDialogProps) {
  return (
    <BookingDialog isForm icon={<CalendarCheck />} title="Confirmar Agendamento" onClose={onClose}>
      <form
        noValidate
        onSubmit={(event) => {
          event.preventDefault();
          onConfirm();
        }}
        className="flex min-h-0 flex-1 flex-col"
      >
        <DialogBody>
          <div ref={form.ref} className="space-y-4">
            <Field label="Seu Nome" required error={form.errors.nome}>
              <TextField
                {...form.text('nome')}
                size="lg"
                autoComplete="name"
                maxLength={100}
                placeholder="Digite seu nome completo"
              />
            </Field>
            <Field label="Número de WhatsApp" required error={form.errors.whatsapp}>
              <TextField
                {...form.text('whatsapp')}
                size="lg"
                type="tel"
                autoComplete="tel"
                maxLength={30}
                placeholder="(00) 00000-0000"
              />
            </Field>
            <Field label="Observações (opcional)">
              <TextArea
                {...form.text('observacoes')}
                rows={4}
                maxLength={1000}
                placeholder="Alguma observação ou informação adicional sobre o agendamento..."
              />
            </Field>
          </div>
        </DialogBody>
        <DialogFooter>
          <Button onClick={onClose}>Cancelar</Button>
          <Button type="submit" variant="confirm">
            {confirmText}
          </Button>
        </DialogFooter>
      </form>
    </BookingDialog>
  );
}
