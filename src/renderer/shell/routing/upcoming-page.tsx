import { UpcomingNotice } from './upcoming-notice.tsx';

/** A public page that isn't there yet. */
export function UpcomingPage() {
  return (
    <main className="flex min-h-dvh">
      <UpcomingNotice />
    </main>
  );
}
