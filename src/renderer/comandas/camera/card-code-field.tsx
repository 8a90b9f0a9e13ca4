import { Camera } from 'lucide-react';
import { useState } from 'react';
import { FieldWiringContext } from '../../shell/ui/fields/field-wiring.ts';
import { TextField, type TextFieldProps } from '../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { BarcodeCameraModal } from './barcode-camera-modal.tsx';

interface CardCodeFieldProps extends Omit<TextFieldProps, 'value' | 'onChange'> {
  value: string;
  onValueChange: (code: string) => void;
}

/** A card's code: typed, scanned or read by the camera. A scanned one takes the place of the one that is there. */
export function CardCodeField({ onValueChange, ...props }: CardCodeFieldProps) {
  return (
    <div className="flex gap-2">
      <TextField
        placeholder="Bipe ou digite o código do cartão"
        maxLength={120}
        onFocus={(event) => event.target.select()}
        onKeyDown={(event) => event.key === 'Enter' && event.currentTarget.select()}
        {...props}
        onChange={(event) => onValueChange(event.target.value)}
      />
      <CardCameraButton onScanned={onValueChange} />
    </div>
  );
}

/** Shown on phones and tablets: computers have a scanner. */
export function CardCameraButton({ onScanned }: { onScanned: (code: string) => void }) {
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <IconButton
        label="Ler código de barras"
        variant="secondary"
        className="md:not-pointer-coarse:hidden"
        onClick={() => setOpen(true)}
      >
        <Camera />
      </IconButton>
      <FieldWiringContext value={null}>
        <BarcodeCameraModal
          isOpen={isOpen}
          title="Ler cartão da comanda"
          onScanned={onScanned}
          onClose={() => setOpen(false)}
        />
      </FieldWiringContext>
    </>
  );
}
