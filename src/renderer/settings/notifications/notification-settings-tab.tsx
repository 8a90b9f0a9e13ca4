import { useQuery } from '@tanstack/react-query';
import { QrCode } from 'lucide-react';
import { useState } from 'react';
import { Button } from '../../shell/ui/button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { WhenRead } from '../frame/when-read.tsx';
import { statusWhatsappQuery } from '../whatsapp/integracao-whatsapp.ts';
import { isWhatsappConnected, whatsappStatus } from '../whatsapp/integracao-whatsapp-record.ts';
import { WhatsAppConnectDialog } from '../whatsapp/whatsapp-connect-dialog.tsx';
import { BlockingAdvice } from './blocking-advice.tsx';
import { AppointmentSection, BirthdaySection, ChargeSection, ContractSection } from './notice-sections.tsx';
import { useNoticeSettings } from './use-notice-settings.ts';

/** The WhatsApp messages that the server sends to customers by itself. Every change is saved at once. */
export function NotificationSettingsTab() {
  const { charge, contract, appointment, birthday } = useNoticeSettings();
  const whatsapp = useQuery(statusWhatsappQuery());
  const [isConnecting, setConnecting] = useState(false);
  const status = whatsappStatus(whatsapp.data).toUpperCase();
  const isConnected = whatsapp.isSuccess && isWhatsappConnected({ conexao: { status } });

  function endConnecting() {
    setConnecting(false);
    void whatsapp.refetch();
  }

  return (
    <WhenRead reads={[charge, contract, appointment]} loadingText="Carregando notificações…">
      <div>
        <h2 className="text-base font-semibold">Notificações</h2>
        <p className="text-ink-muted">Mensagens que o sistema manda sozinho no WhatsApp dos seus clientes.</p>
      </div>
      {!isConnected && <DisconnectedWarning onConnect={() => setConnecting(true)} />}
      <BlockingAdvice />
      <ChargeSection {...charge} />
      <ContractSection {...contract} />
      <AppointmentSection {...appointment} />
      <BirthdaySection {...birthday} />
      <WhatsAppConnectDialog open={isConnecting} onClose={endConnecting} />
    </WhenRead>
  );
}

function DisconnectedWarning({ onConnect }: { onConnect: () => void }) {
  return (
    <Notice tone="warning">
      <div className="flex gap-x-4 gap-y-2 max-sm:flex-col sm:items-center">
        <p className="flex-1 font-normal">
          <strong className="font-semibold">WhatsApp desconectado.</strong> As mensagens ligadas aqui ficam esperando e
          saem sozinhas quando você conectar.
        </p>
        <Button variant="primary" icon={<QrCode />} onClick={onConnect}>
          Conectar WhatsApp
        </Button>
      </div>
    </Notice>
  );
}
