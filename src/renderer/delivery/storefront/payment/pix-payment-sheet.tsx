import { CircleCheck, Copy, LoaderCircle, QrCode } from 'lucide-react';
import { useState } from 'react';
import { copyText } from '../../../data/copy-text.ts';
import { formatCentavos } from '../../../data/money.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { StorefrontPrimaryButton } from '../kit/storefront-primary-button.tsx';
import { StorefrontSecondaryButton } from '../kit/storefront-secondary-button.tsx';
import { StorefrontTextButton } from '../kit/storefront-text-button.tsx';
import { QuietButton } from '../review/quiet-button.tsx';
import { PaidOrder, PaymentPanel } from './payment-panel.tsx';

interface PixPaymentSheetProps {
  open: boolean;
  numeroPedido: string;
  valorTotalCentavos: number;
  statusPedido: string | null;
  statusPagamento: string | null;
  /** A PNG in Base64. */
  pixQrCode: string | null;
  pixCopiaCola: string | null;
  verificando?: boolean;
  /** A test gateway's payment can be confirmed from here. */
  mostrarConfirmacaoSandbox?: boolean;
  confirmandoSandbox?: boolean;
  onVerificarAgora: () => void;
  onConfirmarSandbox: () => void;
  /** Leaves this order unpaid. */
  onNovoPedido: () => void;
  onClose?: () => void;
}

export function PixPaymentSheet({
  open,
  numeroPedido,
  valorTotalCentavos,
  statusPedido,
  statusPagamento,
  pixQrCode,
  pixCopiaCola,
  verificando = false,
  mostrarConfirmacaoSandbox = false,
  confirmandoSandbox = false,
  onVerificarAgora,
  onConfirmarSandbox,
  onNovoPedido,
  onClose,
}: PixPaymentSheetProps) {
  const isPaid = statusPagamento === 'pago' || statusPedido === 'pago';
  return (
    <PaymentPanel
      open={open}
      caption="Pagamento Pix"
      title="Finalize para liberar o pedido"
      icon={isPaid ? <CircleCheck /> : <QrCode />}
      onClose={onClose}
      footer={
        <>
          {mostrarConfirmacaoSandbox && !isPaid && (
            <StorefrontSecondaryButton desabilitado={confirmandoSandbox} onClick={onConfirmarSandbox}>
              {confirmandoSandbox && <LoaderCircle className="size-5 animate-spin" />}
              {confirmandoSandbox ? 'Confirmando pagamento...' : 'Confirmar pagamento'}
            </StorefrontSecondaryButton>
          )}
          <StorefrontPrimaryButton carregando={verificando} onClick={onVerificarAgora}>
            {verificando ? 'Verificando...' : 'Ja paguei, verificar agora'}
          </StorefrontPrimaryButton>
          {!isPaid && <OrderAnew onConfirm={onNovoPedido} />}
        </>
      }
    >
      {pixQrCode && (
        <img src={`data:image/png;base64,${pixQrCode}`} alt="QR Code Pix" className="mx-auto size-40 object-contain" />
      )}
      {pixCopiaCola && <PixCode code={pixCopiaCola} />}
      <PaidOrder pedido={`#${numeroPedido}`} totalLabel="Total do pedido" total={formatCentavos(valorTotalCentavos)} />
      <p role="status" className="flex items-center justify-center gap-2 font-medium">
        {isPaid ? (
          <CircleCheck className="size-5 shrink-0 text-success" />
        ) : (
          <LoaderCircle className="size-5 shrink-0 animate-spin text-(--delivery-primary)" />
        )}
        {isPaid ? 'Pagamento confirmado.' : 'Aguardando confirmação do pagamento...'}
      </p>
    </PaymentPanel>
  );
}

/** Asks first: the code is nowhere else on the page. */
function OrderAnew({ onConfirm }: { onConfirm: () => void }) {
  const [isAsking, setAsking] = useState(false);
  if (!isAsking) return <QuietButton onClick={() => setAsking(true)}>Fazer outro pedido</QuietButton>;
  return (
    <p className="mt-1 flex min-h-12 items-center gap-1">
      <span className="flex-1 font-medium">Deixar este sem pagar?</span>
      <StorefrontTextButton onClick={() => setAsking(false)}>Não</StorefrontTextButton>
      <StorefrontTextButton perigo onClick={onConfirm}>
        Sim, fazer outro
      </StorefrontTextButton>
    </p>
  );
}

function PixCode({ code }: { code: string }) {
  async function copy() {
    if (await copyText(code)) toast.success('Código Pix copiado', 'Agora e so colar no aplicativo do seu banco.');
    else toast.error('Não foi possível copiar', 'Tente copiar o codigo Pix manualmente.');
  }

  return (
    <div className="rounded-card border border-line-strong p-3">
      <p className="text-xs text-ink-muted">Pix copia e cola</p>
      <p className="my-2 font-mono text-xs break-all select-all">{code}</p>
      <StorefrontSecondaryButton onClick={copy}>
        <Copy className="size-5" />
        Copiar código Pix
      </StorefrontSecondaryButton>
    </div>
  );
}
