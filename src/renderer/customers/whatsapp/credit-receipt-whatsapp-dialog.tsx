import { formatDecimal2 } from '../../data/money.ts';
import { WhatsAppSendDialog } from '../../settings/whatsapp/whatsapp-send-dialog.tsx';
import type { Cliente } from '../cliente-record.ts';
import { enviarReciboCreditoWhatsapp } from '../clientes.ts';

interface CreditReceiptWhatsAppDialogProps {
  customer: Pick<Cliente, 'id' | 'nome' | 'telefone'>;
  loadedCentavos: number;
  /** The receipt's page, of which the server makes the PDF. */
  html: string;
  onClose: () => void;
}

/** Sends the receipt of a credit load. Open while it is mounted. */
export function CreditReceiptWhatsAppDialog({
  customer,
  loadedCentavos,
  html,
  onClose,
}: CreditReceiptWhatsAppDialogProps) {
  const name = customer.nome || 'o cliente';
  const greeting = customer.nome ? `Olá, ${customer.nome}!` : 'Olá!';
  return (
    <WhatsAppSendDialog
      texts={{
        title: 'Enviar recibo por WhatsApp',
        subtitle: `Recibo de crédito para ${name}.`,
        sentSubtitle: 'O recibo foi entregue ao cliente.',
        disconnected:
          'Para enviar o recibo você precisa conectar sua conta do WhatsApp. É rápido: escaneie o QR Code com o celular.',
        attachment: 'Recibo de credito.pdf',
        delivered: `O recibo e o PDF foram entregues para ${name}.`,
        failure: 'Erro ao enviar o recibo.',
      }}
      recipient={customer}
      defaultMessage={`${greeting} Segue o recibo da recarga de crédito no valor de R$ ${formatDecimal2(loadedCentavos / 100)}.`}
      onSend={(mensagem, once) => enviarReciboCreditoWhatsapp(customer.id, once({ html, mensagem }))}
      onClose={onClose}
    />
  );
}
