import { useQuery } from '@tanstack/react-query';
import { FileDown, MessageCircle } from 'lucide-react';
import { useState } from 'react';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import { getDesktopBridge } from '../../data/desktop-bridge.ts';
import { withFailureToast } from '../../printing/print-failure-toast.ts';
import { refusedWithoutServer } from '../../shell/needs-server.ts';
import { toast } from '../../shell/ui/toast.ts';
import { documentOfQuote } from '../document/document-of-quote.ts';
import type { Orcamento } from '../orcamento-record.ts';
import { HeaderButton } from './header-button.tsx';
import { PrintButton, usePrinting } from './print-button.tsx';
import { WhatsAppQuoteSendDialog } from './whatsapp-send-dialog.tsx';

/** The ways to hand over a quote. They wait for its lines: a list has none. */
export function QuoteHeaderButtons({ quote }: { quote: Orcamento | undefined }) {
  const { data: company } = useQuery(empresaAtualQuery());
  const printing = usePrinting();
  const [isSaving, setSaving] = useState(false);
  const [isSending, setSending] = useState(false);
  const isBusy = isSaving || printing.isLoading;
  const build = (read: Orcamento) => documentOfQuote(read, { showsSku: company?.mostrar_sku_orcamento !== false });

  async function save(read: Orcamento) {
    setSaving(true);
    await withFailureToast('Falha ao salvar PDF', async () => {
      const result = await build(read).salvarPDF();
      if (result.ok && !result.canceled && result.filePath) tellSaved(result.filePath);
      return result;
    });
    setSaving(false);
  }

  function send({ cliente_telefone }: Orcamento) {
    if (refusedWithoutServer('Enviar orçamento por WhatsApp')) return;
    if (cliente_telefone) setSending(true);
    else toast.error(...withoutPhone);
  }

  return (
    <div className="flex shrink-0 gap-1 sm:gap-2">
      <HeaderButton icon={<FileDown />} disabled={!quote} isWaiting={isBusy} onClick={() => quote && save(quote)}>
        {isSaving ? 'Salvando...' : 'Salvar PDF'}
      </HeaderButton>
      <HeaderButton
        icon={<MessageCircle />}
        title="Envia o orçamento com o PDF anexado pelo WhatsApp"
        disabled={!quote}
        isWaiting={isBusy}
        onClick={() => quote && send(quote)}
      >
        WhatsApp
      </HeaderButton>
      <PrintButton
        printing={printing}
        failure="Falha ao imprimir orçamento"
        isWaiting={isSaving}
        print={quote && (() => build(quote).imprimir())}
      />
      {quote && isSending && (
        <WhatsAppQuoteSendDialog quote={quote} gerarHtml={() => build(quote).html} onClose={() => setSending(false)} />
      )}
    </div>
  );
}

const withoutPhone = [
  'Cliente sem telefone',
  'Cadastre um telefone para este cliente antes de enviar o orçamento por WhatsApp.',
] as const;

function tellSaved(filePath: string): void {
  toast.success('PDF salvo', 'O orçamento foi salvo com sucesso.', {
    label: 'Abrir arquivo',
    run: async () => {
      const answer = await getDesktopBridge()?.abrirArquivo(filePath);
      if (answer && !answer.ok) toast.error('Erro ao abrir arquivo', answer.error ?? undefined);
    },
  });
}
