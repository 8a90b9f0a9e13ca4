import { useQuery } from '@tanstack/react-query';
import { MessageCircleOff } from 'lucide-react';
import { useState } from 'react';
import { useLocation } from 'wouter';
import { obterAlertaWhatsapp, whatsappKey } from '../../../settings/whatsapp/integracao-whatsapp.ts';
import { useMayOpen } from '../../../shell/routing/use-may-open.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { Notice } from '../../../shell/ui/notice.tsx';

const MINUTE = 60 * 1000;

/** Says that the customers hear nothing of their orders, unless the company does without WhatsApp. */
export function WhatsappAlert({ companyId }: { companyId: string }) {
  const [, navigate] = useLocation();
  const mayOpen = useMayOpen();
  const hiddenKey = `delivery_alerta_whatsapp_oculto:${companyId}`;
  const [isHidden, setHidden] = useState(() => isStored(hiddenKey));
  const { data } = useQuery({
    queryKey: [...whatsappKey, 'alerta', companyId],
    queryFn: obterAlertaWhatsapp,
    enabled: !isHidden && navigator.onLine,
    refetchInterval: 5 * MINUTE,
    staleTime: MINUTE,
    retry: false,
  });
  if (isHidden || !data?.desconectado) return null;

  function hide() {
    setHidden(true);
    try {
      localStorage.setItem(hiddenKey, '1');
    } catch {
      // Then it is hidden until the panel is opened again.
    }
  }

  return (
    <Notice
      tone="warning"
      role="alert"
      icon={<MessageCircleOff />}
      className="shrink-0 rounded-none px-4 max-lg:items-start md:px-6"
    >
      <div className="flex items-center gap-x-4 gap-y-2 max-lg:flex-wrap">
        <p className="min-w-0 flex-1 basis-72 font-normal">
          <strong className="font-semibold">WhatsApp desconectado.</strong> Seus clientes não estão recebendo os avisos
          do pedido (recebido, saiu pra entrega, entregue){waitingText(data.avisos_parados)}.
        </p>
        <div className="flex flex-wrap gap-2 max-sm:*:flex-1">
          <Button onClick={hide}>Não uso WhatsApp</Button>
          {mayOpen('/configuracoes/empresa') && (
            <Button variant="primary" onClick={() => navigate('/configuracoes/empresa?aba=integracoes')}>
              Reconectar WhatsApp
            </Button>
          )}
        </div>
      </div>
    </Notice>
  );
}

function waitingText(count: number): string {
  if (!(count > 0)) return '';
  return ` — ${count} ${count === 1 ? 'aviso parado' : 'avisos parados'}`;
}

function isStored(key: string): boolean {
  try {
    return localStorage.getItem(key) === '1';
  } catch {
    return false;
  }
}
