import { useState } from 'react';
import { lazyDialog } from '../../shell/lazy-dialog.tsx';
import { usePermissions } from '../../shell/use-permissions.ts';
import { useOwnComandasOnly } from '../use-own-comandas-only.ts';
import { appointmentCharges } from './appointment-pix.ts';

const KeptComandaCharge = lazyDialog(() => import('./kept-comanda-charge.tsx'), 'KeptComandaCharge');

/** Goes on with the comandas that an earlier visit left with an open PIX Online, for whoever may bill them. */
export function KeptComandaCharges() {
  const { temPermissao } = usePermissions();
  return temPermissao('agendamentos:faturar') && <LeftOver />;
}

function LeftOver() {
  const onlyId = useOwnComandasOnly();
  const kept = appointmentCharges.useAll();
  const [found, setFound] = useState(kept);
  return found
    .filter(({ agendamento }) => onlyId === null || agendamento.colaborador.id === onlyId)
    .map((pix) => {
      const id = pix.charge.created.gateway_payment_id;
      const isKept = kept.some(({ charge }) => charge.created.gateway_payment_id === id);
      return <KeptComandaCharge key={id} pix={pix} isKept={isKept} onUnavailable={() => setFound([])} />;
    });
}
