import { Check, Copy, LoaderCircle, QrCode, RefreshCw } from 'lucide-react';
import { useState } from 'react';
import { copyText } from '../../../data/copy-text.ts';
import { formatCentavos } from '../../../data/money.ts';
import { useDialogKeys } from '../../../shell/keys/dialog-keys.ts';
import { useStore } from '../../../shell/store.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { Confirmation, ConfirmationAction, ConfirmationCancel } from '../../../shell/ui/dialogs/confirmation.tsx';
import { Dialog } from '../../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../../shell/ui/dialogs/dialog-header.tsx';
import { focusFrame } from '../../../shell/ui/dialogs/focus-return.ts';
import { Notice } from '../../../shell/ui/notice.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { tellUnrungCode, useNextEntry } from '../use-next-entry.ts';
import { useUndoneScans } from '../use-payment-scans.ts';
import type { CobrancaPixCriada } from './cobranca-pix-record.ts';
import type { PixCharge } from './pix-charge.ts';

export function PixOnlineDialog({ charge }: { charge: PixCharge }) {
  const { created, isPaid, isChecking, isConfirmingInSandbox, recording } = useStore(charge.state);
  const [isAskingToLeave, setIsAskingToLeave] = useState(false);
  const [isLastCheck, setLastCheck] = useState(false);
  const { origemNome, valorCentavos } = charge.request;

  const isRecording = recording === 'running';
  const next = useNextEntry(isRecording);
  const endsScan = useUndoneScans(() => () => {
    if (isRecording) return;
    next.forget();
    tellUnrungCode();
  });
  // Every check disables its button for a moment, so Enter can't hang on that button having the focus.
  const keys = useDialogKeys((event) => {
    const isScanned = endsScan(event);
    if (isRecording) next.hold(event);
    if (isRecording || isScanned) return true;
    if (event.key !== 'Enter' || document.activeElement?.matches('button:enabled')) return false;
    if (!event.repeat) void (recording ? charge.recordAgain() : charge.check());
    return true;
  }, 'scans');

  /** The customer may be paying at this moment, so the answer waits for one more check. */
  function close() {
    if (isRecording) return;
    if (!created) return charge.abandon();
    setIsAskingToLeave(true);
    setLastCheck(true);
    void charge.check().then(() => setLastCheck(false));
  }

  return (
    <Dialog
      open
      onOpenChange={close}
      onOpenAutoFocus={focusFrame}
      onInteractOutside={(event) => event.preventDefault()}
      overlayClassName="bg-ink/80"
      ref={keys}
    >
      <DialogHeader
        tone={isPaid ? 'success' : 'accent'}
        icon={isPaid ? <Check /> : <QrCode />}
        title="PIX Online"
        subtitle="Pagamento online"
      />
      <DialogBody className="space-y-4">
        {recording === 'failed' ? (
          <Notice tone="warning">O PIX foi pago, mas não foi possível registrar {origemNome.toLowerCase()}.</Notice>
        ) : (
          <p className="text-ink-muted">Pague o PIX para concluir {origemNome.toLowerCase()}.</p>
        )}
        {created && !isPaid && <PixCodes {...created} />}
        {!created && (
          <p className="flex h-60 flex-col items-center justify-center gap-3 rounded-card bg-canvas text-ink-muted">
            <LoaderCircle className="size-6 animate-spin" />
            Gerando QR Code...
          </p>
        )}
        <div className="flex flex-col gap-x-5 gap-y-3 sm:flex-row sm:items-center">
          <p className="shrink-0 text-ink-muted sm:min-w-60">
            Total <span className="money block text-3xl font-semibold text-ink">{formatCentavos(valorCentavos)}</span>
          </p>
          {isPaid ? (
            <Notice tone="success" className="flex-1">
              Pagamento confirmado.
            </Notice>
          ) : (
            <Notice icon={<LoaderCircle className="animate-spin" />} className="flex-1">
              Aguardando confirmação do pagamento...
            </Notice>
          )}
        </div>
      </DialogBody>
      <DialogFooter>
        {created?.sandbox_confirmavel === true && !isPaid && (
          <Button busy={isConfirmingInSandbox && 'Confirmando pagamento...'} onClick={charge.confirmInSandbox}>
            Confirmar pagamento
          </Button>
        )}
        <Button
          variant="primary"
          icon={<RefreshCw />}
          disabled={!created || isChecking || recording !== null}
          onClick={charge.check}
        >
          Ja paguei, verificar agora
        </Button>
        {recording && (
          <Button
            variant="confirm"
            icon={<Check />}
            busy={isRecording && 'Registrando...'}
            onClick={charge.recordAgain}
          >
            Registrar novamente
          </Button>
        )}
      </DialogFooter>
      <Confirmation
        open={isAskingToLeave}
        onOpenChange={setIsAskingToLeave}
        title={isPaid ? 'Fechar sem registrar o pagamento?' : 'Abandonar este PIX?'}
        description={
          isPaid
            ? `O PIX já foi pago. Se fechar, conclua ${origemNome.toLowerCase()} com a forma de pagamento "Pix" comum, sem gerar outra cobrança.`
            : 'O cliente ainda pode pagar com o QR Code que recebeu, e esse pagamento não seria registrado aqui.'
        }
      >
        <ConfirmationCancel>Voltar</ConfirmationCancel>
        <ConfirmationAction busy={isLastCheck && 'Verificando...'} onClick={charge.abandon}>
          Fechar mesmo assim
        </ConfirmationAction>
      </Confirmation>
    </Dialog>
  );
}

function PixCodes({ pix_qr_code, pix_copia_cola }: CobrancaPixCriada) {
  return (
    <div className="flex flex-col gap-x-5 gap-y-3 sm:flex-row">
      {pix_qr_code && (
        <img
          src={`data:image/png;base64,${pix_qr_code}`}
          alt="QR Code Pix"
          className="size-60 shrink-0 self-center rounded-card border border-line"
        />
      )}
      {pix_copia_cola && (
        <div className="flex min-w-0 flex-1 flex-col gap-2">
          <p className="font-medium">Pix copia e cola</p>
          <p className="flex-1 rounded-card bg-canvas p-3 font-mono text-xs break-all select-all">{pix_copia_cola}</p>
          <Button icon={<Copy />} onClick={() => copyCode(pix_copia_cola)}>
            Copiar código Pix
          </Button>
        </div>
      )}
    </div>
  );
}

async function copyCode(code: string) {
  if (await copyText(code)) toast.success('Código Pix copiado', 'Cole no app do banco para concluir o pagamento.');
  else toast.error('Não foi possível copiar', 'Tente copiar o código manualmente.');
}
