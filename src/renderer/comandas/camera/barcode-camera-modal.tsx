import { Camera, LoaderCircle, ScanBarcode } from 'lucide-react';
import { useEffect, useEffectEvent, useState } from 'react';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { focusFrame } from '../../shell/ui/dialogs/focus-return.ts';
import { useEnterInField } from '../../shell/ui/fields/enter-in-field.ts';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { type CodeBox, startCameraScan } from './camera-scan.ts';

interface BarcodeCameraModalProps {
  isOpen: boolean;
  onClose: () => void;
  /** Gets one code for each opening, trimmed and never empty. */
  onScanned: (code: string) => void;
  title?: string;
}

/** Reads one barcode with the camera; where that fails, it can be typed. */
export function BarcodeCameraModal({ isOpen, ...props }: BarcodeCameraModalProps) {
  return isOpen && <CameraReader {...props} />;
}

function CameraReader({ onClose, onScanned, title = 'Ler código de barras' }: Omit<BarcodeCameraModalProps, 'isOpen'>) {
  const [typed, setTyped] = useState('');
  const { videoRef, state, box } = useCameraScan(take);
  const takeTyped = () => take(typed.trim());

  function take(code: string) {
    if (!code) return;
    onScanned(code);
    onClose();
  }

  return (
    <Dialog open onOpenChange={onClose} size="sm" ref={useEnterInField(takeTyped)} onOpenAutoFocus={focusFrame}>
      <DialogHeader icon={<ScanBarcode />} title={title} />
      <DialogBody className="space-y-4">
        <div className="relative aspect-16/11 overflow-hidden rounded-card bg-ink">
          <video ref={videoRef} muted playsInline className="size-full object-cover" />
          <div className="absolute inset-0 bg-ink/10" />
          {box ? <FoundFrame box={box} /> : <GuideBand />}
          {state === 'opening' && (
            <p className="absolute inset-0 flex items-center justify-center gap-2 bg-ink/80 font-medium text-white">
              <LoaderCircle className="size-5 animate-spin" />
              Abrindo câmera
            </p>
          )}
        </div>
        <p role="status" className="flex items-center gap-2 text-ink-muted">
          <Camera className="size-4 shrink-0" />
          {messages[state]}
        </p>
        <div className="flex gap-2">
          <TextField
            aria-label="Código manual"
            placeholder="Código manual"
            value={typed}
            onChange={(event) => setTyped(event.target.value)}
          />
          <Button variant="primary" disabled={!typed.trim()} onClick={takeTyped}>
            Usar
          </Button>
        </div>
      </DialogBody>
    </Dialog>
  );
}

const messages = {
  idle: 'Aponte a câmera para o código.',
  unavailable: 'Câmera indisponível neste navegador.',
  opening: 'Abrindo câmera...',
  scanning: 'Centralize o código na faixa.',
  failed: 'Não foi possível acessar a câmera.',
};

/** The camera runs for as long as its picture is on the page. */
function useCameraScan(take: (code: string) => void) {
  const [video, videoRef] = useState<HTMLVideoElement | null>(null);
  const [state, setState] = useState<keyof typeof messages>('idle');
  const [box, setBox] = useState<CodeBox | null>(null);
  const onCode = useEffectEvent(take);

  useEffect(() => {
    if (!video) return;
    const camera = navigator.mediaDevices;
    if (!camera?.getUserMedia) return setState('unavailable');
    setState('opening');
    return startCameraScan({
      video,
      camera,
      loadDecoders: async () => (await import('./barcode-decoders.ts')).loadDecoders(),
      onStarted: () => setState('scanning'),
      onBox: setBox,
      onCode: (code) => onCode(code),
      onFailure(error) {
        console.error('Erro ao ler código de barras:', error);
        setState('failed');
        toast.error('Erro ao acessar câmera', 'Verifique a permissão da câmera no navegador.');
      },
    });
  }, [video]);

  return { videoRef, state, box };
}

function FoundFrame({ box: { left, top, width, height } }: { box: CodeBox }) {
  const place = { left: `${left}%`, top: `${top}%`, width: `${width}%`, height: `${height}%` };
  return <div className="absolute rounded-control border-2 border-success" style={place} />;
}

/** Its outline darkens the rest of the picture. */
function GuideBand() {
  return (
    <div className="absolute inset-x-[6%] top-1/2 h-[18%] max-h-21.5 min-h-13 -translate-y-1/2 rounded-control border-2 border-accent-bright outline-[100vmax] outline-ink/40" />
  );
}
