import type { ReactNode } from 'react';
import { useMobileViewport } from '../use-mobile-viewport.ts';
import { MobileBottomNav } from './mobile-bottom-nav.tsx';

interface MobileLayoutProps {
  showBottomNav?: boolean;
  children: ReactNode;
}

/**
 * On a phone's width the page gets the room above the bar, also where it asks for the whole window's height. A wider
 * window shows it alone; it stays mounted when a phone is turned.
 */
export function MobileLayout({ showBottomNav = true, children }: MobileLayoutProps) {
  const isMobile = useMobileViewport();
  return (
    <div className="max-md:flex max-md:h-dvh max-md:flex-col md:contents">
      <div className="max-md:min-h-0 max-md:flex-1 max-md:overflow-y-auto md:contents max-md:[&>.h-dvh]:h-full max-md:[&>.min-h-dvh]:min-h-full">
        {children}
      </div>
      {isMobile && showBottomNav && <MobileBottomNav />}
    </div>
  );
}
