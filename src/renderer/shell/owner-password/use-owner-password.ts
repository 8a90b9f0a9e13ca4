import { useCallback, useEffect, useRef, useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { isServerRefusal } from '../../data/network-failure.ts';
import { validarSenhaProprietario } from '../../sales/vendas.ts';

/** What a dialog that asks for the owner's password gets from its hook. */
export interface OwnerPasswordPrompt {
  open: boolean;
  onClose: () => void;
  /** With the typed password, without outer spaces. */
  onConfirm: (senha: string) => void;
  /** The server is checking it. */
  isLoading?: boolean;
  erro?: string | null;
}

/** Holds an action back until the server has accepted the owner's password. */
export function useOwnerPassword() {
  const [state, setState] = useState(closed);
  const waiting = useRef<{ action: (senha: string) => unknown; onGiveUp?: () => void } | null>(null);
  const isChecking = useRef(false);
  useEffect(() => () => close()?.onGiveUp?.(), []);

  /** Exactly one of the two runs. A route that asks for the password itself gets it from the action. */
  const solicitarSenha = useCallback((action: (senha: string) => unknown, onGiveUp?: () => void) => {
    waiting.current?.onGiveUp?.();
    waiting.current = { action, onGiveUp };
    setState({ ...closed, open: true });
  }, []);

  async function onConfirm(senha: string) {
    if (isChecking.current) return;
    isChecking.current = true;
    setState({ open: true, isLoading: true, erro: null });
    try {
      await validarSenhaProprietario(senha);
    } catch (error) {
      const isWrong = isServerRefusal(error) && error.response.status !== 429;
      const erro = isWrong ? 'Senha incorreta. Tente novamente.' : apiErrorMessage(error);
      setState({ open: true, isLoading: false, erro });
      return;
    } finally {
      isChecking.current = false;
    }
    close()?.action(senha);
  }

  function onClose() {
    if (!isChecking.current) close()?.onGiveUp?.();
  }

  function close() {
    const taken = waiting.current;
    waiting.current = null;
    setState(closed);
    return taken;
  }

  const modalProps: OwnerPasswordPrompt = { ...state, onClose, onConfirm };
  return { solicitarSenha, modalProps };
}

const closed: Pick<OwnerPasswordPrompt, 'open' | 'isLoading' | 'erro'> = { open: false, isLoading: false, erro: null };
