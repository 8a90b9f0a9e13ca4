/*
 * Shows the construction notice inside the page frame, titled after the menu whose address matches
 * the current one, with a button back to "/" on every path but that one.
 */
import { House } from 'lucide-react';
import { useLocation } from 'wouter';
import { PageFrame } from '../page/page-frame.tsx';
import { Button } from '../ui/button.tsx';
import { menuTable } from './menu-table.ts';
import { comparablePath } from './route-path.ts';
import { UpcomingNotice } from './upcoming-notice.tsx';

/** A screen of the system that isn't there yet. */
export function UpcomingScreen() {
  const [path, navigate] = useLocation();
  // Without a match the title is undefined, so the notice falls back to its own default heading.
  const menu = menuTable.find(({ href }) => href === comparablePath(path));
  return (
    <PageFrame>
      <UpcomingNotice title={menu?.name}>
        {path !== '/' && (
          <Button icon={<House />} size="lg" className="mt-6" onClick={() => navigate('/')}>
            Voltar para o início
          </Button>
        )}
      </UpcomingNotice>
    </PageFrame>
  );
}
