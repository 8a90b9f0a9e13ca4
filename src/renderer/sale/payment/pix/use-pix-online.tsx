import { useEffect, useRef, useState } from 'react';
import { onlyDigits } from '../../../data/digits.ts';
import { TextPromptDialog } from '../../../shell/text-prompt-dialog.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import type { KeptPixCharge } from './cobranca-pix-record.ts';
import { type PixCharge, type PixOnlineRequest, startPixCharge } from './pix-charge.ts';
import { PixOnlineDialog } from './pix-online-dialog.tsx';

/** Takes a payment by a PIX that the gateway confirms. The screen draws `modal` for as long as it takes them. */
export function usePixOnline() {
  const [awaitingCpf, setAwaitingCpf] = useState<PixOnlineRequest | null>(null);
  const [charge, setCharge] = useState<PixCharge | null>(null);
  const latest = useRef<PixCharge | null>(null);
  useEffect(() => () => latest.current?.leave(), []);

  function openCharge(request: PixOnlineRequest, from: string | KeptPixCharge): PixCharge {
    latest.current?.leave();
    latest.current = startPixCharge(request, from, () => {
      latest.current = null;
      setCharge(null);
    });
    setCharge(latest.current);
    setAwaitingCpf(null);
    return latest.current;
  }

  return {
    /** Asks for the payer's CPF, known or not; the charge is created once that is confirmed. */
    iniciarPixOnline: (request: PixOnlineRequest): void => setAwaitingCpf(request),
    /** Shows a kept charge, unless it is showing, until the answered function is called. */
    resumePixOnline: (request: PixOnlineRequest, kept: KeptPixCharge) =>
      (latest.current ?? openCharge(request, kept)).leave,
    isPixOpen: Boolean(charge || awaitingCpf),
    modal: (
      <>
        {charge && <PixOnlineDialog charge={charge} />}
        {awaitingCpf && (
          <CpfPrompt
            known={awaitingCpf.cliente.cpf_cnpj}
            onConfirm={(cpf) => openCharge(awaitingCpf, cpf)}
            onClose={() => setAwaitingCpf(null)}
          />
        )}
      </>
    ),
  };
}

interface CpfPromptProps {
  known: string;
  onConfirm: (cpf: string) => void;
  onClose: () => void;
}

function CpfPrompt({ known, onConfirm, onClose }: CpfPromptProps) {
  const [typed, setTyped] = useState(onlyDigits(known));

  function confirm() {
    const cpf = onlyDigits(typed);
    if (cpf.length === 11) onConfirm(cpf);
    else toast.error('CPF inválido', 'Informe um CPF válido para continuar com o PIX Online.');
  }

  return (
    <TextPromptDialog
      open
      title="CPF para PIX Online"
      description="Informe o CPF do cliente para gerar a cobrança Pix online."
      label="CPF obrigatório"
      placeholder="000.000.000-00"
      confirmLabel="Continuar"
      value={typed}
      onChange={setTyped}
      onConfirm={confirm}
      onClose={onClose}
    />
  );
}
