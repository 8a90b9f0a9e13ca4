import { House } from 'lucide-react';
import type { ReactNode } from 'react';
import { useLocation } from 'wouter';
import { Button } from '../ui/button.tsx';
import { Card } from '../ui/card.tsx';

interface BlockedScreenProps {
  icon: ReactNode;
  title: string;
  text: string;
  /** What else there is to know, one line each. */
  details?: string[];
}

/** In the place of a screen that the user can't open, with the way back. */
export function BlockedScreen({ icon, title, text, details = [] }: BlockedScreenProps) {
  const [, navigate] = useLocation();
  return (
    <main className="flex min-h-dvh items-center justify-center p-4">
      <Card className="flex w-full max-w-md flex-col items-center p-8 text-center">
        <span className="flex size-14 items-center justify-center rounded-full bg-danger-soft text-danger-ink [&>svg]:size-7">
          {icon}
        </span>
        <h1 className="mt-4 text-xl font-semibold">{title}</h1>
        <p className="mt-1 text-base text-ink-muted">{text}</p>
        {details.length > 0 && (
          <ul className="mt-4 w-full rounded-control bg-canvas p-3 text-ink-muted">
            {details.map((detail) => (
              <li key={detail} className="wrap-anywhere">
                {detail}
              </li>
            ))}
          </ul>
        )}
        <Button variant="primary" size="lg" icon={<House />} className="mt-6 w-full" onClick={() => navigate('/')}>
          Voltar para o Sistema
        </Button>
      </Card>
    </main>
  );
}
