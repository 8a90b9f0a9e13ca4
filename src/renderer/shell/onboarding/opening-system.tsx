import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent } from 'react';
import { useLocation } from 'wouter';
import { empresasQuery } from '../../data/company/empresa.ts';
import { runDesktopSyncAfterLogin } from '../../data/sync/desktop-sync.ts';
import type { EmpresaInicialCriada } from './onboarding-record.ts';
import { OnboardingSuccessScreen } from './onboarding-success-screen.tsx';

const SHOWN_MS = 2500;

interface OpeningSystemProps {
  created: EmpresaInicialCriada | null;
  onFinished: (() => void) | undefined;
}

/** The last screen, which leads to where a business of this kind begins. */
export function OpeningSystem({ created, onFinished }: OpeningSystemProps) {
  const queryClient = useQueryClient();
  const [, navigate] = useLocation();

  const open = useEffectEvent(async () => {
    const isListed = await queryClient.fetchQuery(empresasQuery()).then(
      (companies) => companies.length > 0,
      () => false,
    );
    navigate(created?.segmento?.rota_inicial || '/', { replace: true });
    // Without the list, the start of the interface says what is wrong and tries again.
    if (isListed) onFinished?.();
    else window.location.reload();
  });
  useEffect(() => {
    storeChoicesOnThisMachine();
    const timer = setTimeout(() => open(), SHOWN_MS);
    return () => clearTimeout(timer);
  }, []);

  return <OnboardingSuccessScreen empresaNome={created?.empresa.nome} />;
}

/** The desktop edition loaded the company before its payment methods were chosen; that run may still be going. */
function storeChoicesOnThisMachine() {
  runDesktopSyncAfterLogin(null, () => runDesktopSyncAfterLogin());
}
