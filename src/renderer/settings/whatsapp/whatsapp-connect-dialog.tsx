/*
 * Shows a QR code for linking the company's WhatsApp and waits until the link is made. Opening
 * mounts `OpenDialog`, which requests one code and starts asking for the status every five
 * seconds. Each answer updates the line under the code and the cached status. The first one that
 * means connected calls `onConectado` and then `onClose`; the dialog leaves the screen when its
 * owner sets `open` to false.
 */
import { LoaderCircle, QrCode } from 'lucide-react';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import { qrCodeDrawing } from '../../printing/qr-code.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { criarConexaoWhatsapp, obterStatusWhatsapp, statusWhatsappQuery } from './integracao-whatsapp.ts';
import { isWhatsappConnected, whatsappStatus } from './integracao-whatsapp-record.ts';

interface WhatsAppConnectDialogProps {
  open: boolean;
  onClose: () => void;
  /** Called just before `onClose`, once the account is connected. */
  onConectado?: () => void;
}

/** Connects the company's WhatsApp by a code that its phone scans. Every opening asks for a new code. */
export function WhatsAppConnectDialog({ open, ...dialog }: WhatsAppConnectDialogProps) {
  // Mounted only while open, so each opening starts with empty state, and closing stops the
  // polling through the effect's cleanup.
  return open && <OpenDialog {...dialog} />;
}

function OpenDialog({ onClose, onConectado }: Omit<WhatsAppConnectDialogProps, 'open'>) {
  const code = useNewCode();
  const polledStatus = usePolledStatus(() => {
    onConectado?.();
    onClose();
  });
  return (
    <Dialog open onOpenChange={onClose} size="sm">
      <DialogHeader icon={<QrCode />} title="Conectar WhatsApp" />
      <DialogBody className="space-y-3">
        <p className="text-center text-ink-muted">Escaneie o QR Code abaixo no seu WhatsApp para conectar sua conta.</p>
        <div className="flex min-h-64 flex-col justify-center">
          <CodeView code={code} status={polledStatus || code?.status || 'Aguardando leitura'} />
        </div>
      </DialogBody>
      <DialogFooter>
        <Button className="w-full" onClick={onClose}>
          Fechar
        </Button>
      </DialogFooter>
    </Dialog>
  );
}

/**
 * One of three outcomes: a text to draw, an error, or neither when the answer held no code.
 * `CodeView` tells them apart in that sense.
 */
interface NewCode {
  text?: string;
  status?: string;
  error?: string;
}

/** Null while it is being made. */
function useNewCode(): NewCode | null {
  const [code, setCode] = useState<NewCode | null>(null);
  // A second request would void the first code, and in development an effect runs twice.
  const isAsked = useRef(false);
  useEffect(() => {
    // The repeated run stops here, while the answer to the first request still reaches `setCode`,
    // as no cleanup discards it.
    if (isAsked.current) return;
    isAsked.current = true;
    criarConexaoWhatsapp().then(
      (answer) => setCode({ text: answer?.qrCode?.qrCodeURL, status: answer?.qrCode?.status }),
      (error) => setCode({ error: apiErrorMessage(error, 'Erro ao gerar o QR Code.') }),
    );
  }, []);
  return code;
}

/** Empty until the first answer. Each answer also reaches the screens that show the status. */
function usePolledStatus(onConnected: () => void): string {
  // The empty string lets the dialog fall back to the status that came with the code, and then to
  // 'Aguardando leitura'.
  const [status, setStatus] = useState('');
  // The callback is a new function on each render. As an effect event the interval calls the
  // latest one without being restarted.
  const tellConnected = useEffectEvent(onConnected);
  useEffect(() => {
    let isOver = false;
    const timer = setInterval(async () => {
      // A failed request is skipped: the last status stays and the next tick asks again.
      const answer = await obterStatusWhatsapp().catch(() => undefined);
      // A request can outlast the five seconds or the dialog itself, so an answer may arrive after
      // an earlier one connected or after unmounting. Such an answer is dropped.
      if (answer === undefined || isOver) return;
      setStatus(whatsappStatus(answer));
      queryClient.setQueryData(statusWhatsappQuery().queryKey, answer);
      // Set before the owner is told, so an overlapping answer can't report the connection a
      // second time.
      isOver = isWhatsappConnected(answer);
      if (isOver) tellConnected();
    }, 5000);
    return () => {
      isOver = true;
      clearInterval(timer);
    };
  }, []);
  return status;
}

function CodeView({ code, status }: { code: NewCode | null; status: string }) {
  // The order matters: no code object means still loading, and an error has no text either, so it
  // has to be shown before the missing text is judged.
  if (!code) return <EmptyState icon={<LoaderCircle className="animate-spin" />} title="Gerando QR Code..." />;
  if (code.error) return <Notice tone="danger">{code.error}</Notice>;
  if (!code.text) return <EmptyState icon={<QrCode />} title="QR Code indisponível no momento. Tente novamente." />;
  return (
    <>
      <div
        role="img"
        aria-label="QR Code"
        className="mx-auto size-48"
        dangerouslySetInnerHTML={{ __html: String(qrCodeDrawing(code.text, 'H')) }}
      />
      <p role="status" className="mt-4 text-center text-ink-muted">
        Status: <span className="font-medium text-ink">{status}</span>
      </p>
    </>
  );
}
