import { useQuery } from '@tanstack/react-query';
import { isAxiosError } from 'axios';
import { MessageCircle, QrCode, Unplug } from 'lucide-react';
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import {
  desconectarWhatsapp,
  obterStatusWhatsapp,
  statusWhatsappQuery,
  whatsappKey,
} from '../whatsapp/integracao-whatsapp.ts';
import { isWhatsappConnected, whatsappConnectionId, whatsappStatus } from '../whatsapp/integracao-whatsapp-record.ts';
import { WhatsAppConnectDialog } from '../whatsapp/whatsapp-connect-dialog.tsx';
import { IntegrationCard } from './integration-card.tsx';

export function WhatsappCard() {
  const poll = useQuery({ ...statusWhatsappQuery(), refetchInterval: 5000 });
  const [isConnecting, setConnecting] = useState(false);
  const [error, setError] = useState('');
  const saving = useSave();

  const answer = poll.isError ? null : poll.data;
  const status = whatsappStatus(answer);
  const isConnected = isWhatsappConnected(answer);
  if (isConnecting && status === 'CONECTADO') setConnecting(false);

  function connect() {
    setError('');
    setConnecting(true);
  }

  function disconnect() {
    setError('');
    void saving.run({
      write: disconnectAccount,
      refresh: [whatsappKey],
      failure: (failure) => setError(reasonOf(failure)),
    });
  }

  const state = {
    isConnected,
    badge: isConnected ? 'Conectado' : 'Desconectado',
    headline: isConnected ? 'Conta conectada' : 'Nenhuma conta conectada',
    detail: `Status: ${status}`,
  };
  return (
    <IntegrationCard icon={MessageCircle} title="WhatsApp Business" state={poll.isFetched ? state : null} hints={HINTS}>
      {error && <Notice tone="danger">{error}</Notice>}
      {isConnected ? (
        <Button icon={<Unplug />} busy={saving.isSaving && 'Desconectando...'} onClick={disconnect}>
          Desconectar
        </Button>
      ) : (
        <Button variant="primary" icon={<QrCode />} onClick={connect}>
          Conectar WhatsApp
        </Button>
      )}
      <WhatsAppConnectDialog open={isConnecting} onClose={() => setConnecting(false)} />
    </IntegrationCard>
  );
}

const HINTS = [
  'Conecte sua conta do WhatsApp Business',
  'Envie mensagens automáticas para clientes',
  'Receba notificações de vendas',
];

async function disconnectAccount(): Promise<void> {
  const id = whatsappConnectionId(await obterStatusWhatsapp());
  if (!id) throw new Error('Conexão não encontrada');
  await desconectarWhatsapp(id);
}

/** This call words its refusals in `message`, all others in `mensagem`. */
function reasonOf(failure: unknown): string {
  const message = isAxiosError(failure) && failure.response?.data?.message;
  return (typeof message === 'string' && message) || apiErrorMessage(failure, 'Erro ao desconectar WhatsApp');
}
