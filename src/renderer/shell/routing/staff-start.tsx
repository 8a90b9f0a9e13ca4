import { type ReactNode, useEffect, useState } from 'react';
import { Redirect } from 'wouter';
import { getCompanyId } from '../../data/session/session.ts';
import { RASCUNHO_KEYS } from '../../sale/unfinished-sale-record.ts';
import { ComingSign } from '../coming-sign.tsx';
import { loadAhead } from '../lazy-component.ts';
import { useMobileViewport } from '../use-mobile-viewport.ts';
import { usePermissions } from '../use-permissions.ts';
import { PdvScreen } from './main-routes.tsx';
import { useStartMenu } from './use-start-menu.ts';

/** A slow line keeps no seller from the counter for longer. */
const LONGEST_WAIT_MS = 500;

interface StaffStartProps {
  path: string;
  /** The screen at this path, with its guard. */
  children: ReactNode;
}

/**
 * Staff who may not sell begin elsewhere than at the counter, unless a quote that they were billing stands there. Whoever comes to
 * it later stays: the kitchen's board has no menu, and leads there for it.
 */
export function StaffStart({ path, children }: StaffStartProps) {
  const start = useStartMenu();
  const { carregandoPermissoes } = usePermissions();
  const isNarrow = useMobileViewport();
  const [isBeginning, setBeginning] = useState(() => !localStorage.getItem(RASCUNHO_KEYS + getCompanyId()));
  const [isWaitLong, setWaitLong] = useState(false);
  useEffect(() => {
    if (path === '/' && !isNarrow) void loadAhead(PdvScreen);
    const timer = setTimeout(() => setWaitLong(true), LONGEST_WAIT_MS);
    return () => clearTimeout(timer);
  }, []);

  if (!isBeginning) return children;
  const isAtCounter = path === '/' && !isNarrow;
  if (isAtCounter && (start || (carregandoPermissoes && !isWaitLong))) {
    return (
      <>
        {start && <Redirect to={start.href} replace />}
        <ComingSign />
      </>
    );
  }
  if (path !== '/' || (isAtCounter && !carregandoPermissoes)) setBeginning(false);
  return children;
}
