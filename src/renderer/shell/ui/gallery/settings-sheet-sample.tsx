/*
 * Shows a settings sheet with two switches. The parent owns whether it is open, while the
 * switches' positions live here.
 */
import { Check } from 'lucide-react';
import { useState } from 'react';
import { Button } from '../button.tsx';
import { SideSheet } from '../dialogs/side-sheet.tsx';
import { Switch } from '../fields/switch.tsx';

interface SettingsSheetSampleProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
}

export function SettingsSheetSample({ open, onOpenChange }: SettingsSheetSampleProps) {
  const [automatic, setAutomatic] = useState(true);
  const [printing, setPrinting] = useState(false);
  // Both footer buttons call this. It only asks the parent to close; the switches are neither
  // stored nor set back.
  const close = () => onOpenChange(false);

  return (
    <SideSheet
      open={open}
      onOpenChange={onOpenChange}
      title="Configurações"
      footer={
        <>
          <Button onClick={close}>Cancelar</Button>
          <Button variant="confirm" icon={<Check />} onClick={close}>
            Salvar
          </Button>
        </>
      }
    >
      <Switch checked={automatic} onCheckedChange={setAutomatic}>
        Iniciar preparo automático
      </Switch>
      <Switch checked={printing} onCheckedChange={setPrinting}>
        Imprimir por pedido
      </Switch>
    </SideSheet>
  );
}
