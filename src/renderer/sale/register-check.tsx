import { useQuery } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import type { Empresa } from '../data/company/empresa-record.ts';
import { useSyncProgress } from '../data/sync/use-sync-progress.ts';
import { statusCaixaQuery } from '../sales/caixa.ts';
import { useDialogTurn } from '../shell/keys/dialog-turn.ts';
import { useNightDay } from '../shell/use-business-day.ts';
import { useMobileViewport } from '../shell/use-mobile-viewport.ts';
import { useUserMenus } from '../shell/use-user-menus.ts';
import { CashRegisterCheckDialog } from './register/cash-register-check-dialog.tsx';

/** Asks whoever may open the register about one that is closed, or open since an earlier day. */
export function RegisterCheck({ company }: { company: Empresa | undefined }) {
  const { data: caixa, isFetching, refetch } = useQuery(statusCaixaQuery());
  const mayOpen = useUserMenus().data?.permissoes.includes('caixa:abertura') ?? false;
  const isAllowed = !useMobileViewport() && mayOpen;
  const isSyncing = useSyncProgress().isRunning;
  const today = useNightDay();
  /** A sync may bring another station's opening, and a new day asks about the open register: the status is read again after both. */
  const [isOutdated, setOutdated] = useState(false);
  const readOn = useRef(today);
  const [dismissed, setDismissed] = useState('');

  useEffect(() => {
    if (isSyncing) setOutdated(true);
    else if (isOutdated) void refetch().then(() => setOutdated(false));
  }, [isSyncing]);

  useEffect(() => {
    if (readOn.current === today) return;
    readOn.current = today;
    setOutdated(true);
    void refetch().then(() => setOutdated(false));
  }, [today]);

  const isConfirmed = caixa?.status === 'aberto' && !caixa.precisaConfirmar;
  useEffect(() => {
    if (isAllowed && isConfirmed) localStorage.removeItem('caixaConfirmed');
  }, [isAllowed, isConfirmed]);

  const question = [today, caixa?.status, caixa?.precisaConfirmar, caixa?.ultimoCaixa?.id].join();
  const isKnown = caixa !== undefined && !isSyncing && !isOutdated && !isFetching;
  const isOpen = useDialogTurn(isAllowed && isKnown && !isConfirmed && question !== dismissed);
  if (!caixa) return null;

  function dismiss() {
    localStorage.setItem('caixaConfirmed', 'true');
    setDismissed(question);
  }

  return (
    <CashRegisterCheckDialog
      isOpen={isOpen}
      onClose={dismiss}
      onContinue={dismiss}
      {...caixa}
      fechamentoDiarioObrigatorio={Boolean(company?.caixa_fechamento_diario)}
    />
  );
}
