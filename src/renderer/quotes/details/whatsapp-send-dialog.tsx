/*
 * Fits the general WhatsApp dialog to a quote: its texts, the recipient, a suggested message and
 * the call that sends it. The sheet's HTML is built when the user sends and not while the dialog
 * renders, and it goes out together with the message as the dialog hands it back.
 */
import { formatDateBR } from '../../data/dates.ts';
import { formatCentavos } from '../../data/money.ts';
import { WhatsAppSendDialog } from '../../settings/whatsapp/whatsapp-send-dialog.tsx';
import type { Orcamento } from '../orcamento-record.ts';
import { enviarOrcamentoWhatsapp } from '../orcamentos.ts';
import { calendarDay } from '../quote-dates.ts';

interface WhatsAppQuoteSendDialogProps {
  quote: Orcamento;
  /** Builds the sheet, of which the server makes the PDF. */
  gerarHtml: () => string;
  onClose: () => void;
}

/** Sends a quote to its customer. Open while it is mounted. */
export function WhatsAppQuoteSendDialog({ quote, gerarHtml, onClose }: WhatsAppQuoteSendDialogProps) {
  const { id, numero, cliente_nome, cliente_telefone } = quote;
  // For the dialog's sentences only. The recipient below gets `cliente_nome` as it is stored, even
  // when empty.
  const name = cliente_nome || 'o cliente';
  return (
    <WhatsAppSendDialog
      texts={{
        title: 'Enviar orçamento por WhatsApp',
        subtitle: `Orçamento #${numero} para ${name}.`,
        sentSubtitle: 'O orçamento foi entregue ao cliente.',
        disconnected:
          'Para enviar o orçamento você precisa conectar sua conta do WhatsApp. É rápido: escaneie o QR Code com o celular.',
        attachment: `Orcamento ${numero}.pdf`,
        delivered: `O orçamento e o PDF foram entregues para ${name}.`,
        failure: 'Erro ao enviar o orçamento.',
      }}
      recipient={{ nome: cliente_nome, telefone: cliente_telefone }}
      defaultMessage={quoteMessage(quote)}
      onSend={(mensagem, once) => enviarOrcamentoWhatsapp(id, once({ html: gerarHtml(), mensagem }))}
      onClose={onClose}
    />
  );
}

type QuoteToTell = Pick<Orcamento, 'numero' | 'cliente_nome' | 'empresa_nome' | 'valor_total_centavos' | 'validade'>;

/**
 * Each optional part brings its own leading space, so a missing company or date leaves no gap.
 * Quote 57 for Ana from Oficina, with 7130 centavos and no `validade`, gives "Olá Ana! Segue o
 * orçamento #57 da Oficina, no valor de R$ 71,30. Qualquer dúvida, estou à disposição!"
 */
export function quoteMessage({ numero, cliente_nome, empresa_nome, valor_total_centavos, validade }: QuoteToTell) {
  const greeting = cliente_nome ? `Olá ${cliente_nome}!` : 'Olá!';
  const sender = empresa_nome ? ` da ${empresa_nome}` : '';
  const day = calendarDay(validade);
  const deadline = day ? ` Válido até ${formatDateBR(day)}.` : '';
  return `${greeting} Segue o orçamento #${numero}${sender}, no valor de ${formatCentavos(valor_total_centavos)}.${deadline} Qualquer dúvida, estou à disposição!`;
}
