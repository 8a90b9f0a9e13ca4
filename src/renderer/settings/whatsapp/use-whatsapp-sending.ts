/*
 * Carries one WhatsApp message from the connection check to the sent notice. On mount it asks for
 * the status once and moves to ready or disconnected; `markConnected` moves to ready without
 * asking again. `send` runs the caller's write through `useSave`, and a failure that reports a
 * lost connection leads back to disconnected.
 */
import { isAxiosError } from 'axios';
import { useEffect, useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import type { Once } from '../../shell/form/retry-ids.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { useIsMounted } from '../../shell/use-is-mounted.ts';
import { obterStatusWhatsapp } from './integracao-whatsapp.ts';
import { isWhatsappConnected } from './integracao-whatsapp-record.ts';

/** Answers the number that the message went to. What it posts goes through `once`, or a retry sends it twice. */
export type SendOverWhatsapp = (mensagem: string, once: Once) => Promise<{ numero?: string }>;

type Stage = 'checking' | 'disconnected' | 'ready' | 'sent';

/** The way of one message: check the company's connection, connect where there is none, send. */
export function useWhatsappSending(sendMessage: SendOverWhatsapp, failureText: string) {
  const [stage, setStage] = useState<Stage>('checking');
  const [error, setError] = useState<string | null>(null);
  const [sentTo, setSentTo] = useState('');
  const saving = useSave();
  const isMounted = useIsMounted();

  // A failed check counts as not connected. The answer moves the stage only out of checking, so a
  // late one can't undo what was set meanwhile.
  useEffect(() => {
    void obterStatusWhatsapp()
      .then(isWhatsappConnected, () => false)
      .then((isConnected) =>
        setStage((stage) => (stage !== 'checking' ? stage : isConnected ? 'ready' : 'disconnected')),
      );
  }, []);

  function send(message: string) {
    setError(null);
    void saving.run({
      write: (once) => sendMessage(message, once),
      failure: tellFailure,
      onSaved(answer) {
        // Empty when the answer carries no number, which still counts as sent.
        setSentTo(answer?.numero ?? '');
        setStage('sent');
      },
    });
  }

  function tellFailure(reason: unknown) {
    const text = apiErrorMessage(reason, failureText);
    // Once the screen is gone its error text has no place to show, so a toast tells the failure
    // instead.
    if (!isMounted.current) toast.error('Erro', text);
    else if (isAxiosError(reason) && reason.response?.data?.codigo === 'WHATSAPP_DESCONECTADO')
      setStage('disconnected');
    else setError(text);
  }

  return { stage, isSending: saving.isSaving, error, sentTo, send, markConnected: () => setStage('ready') };
}
