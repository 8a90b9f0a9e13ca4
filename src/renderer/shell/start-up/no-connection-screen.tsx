import { RefreshCw } from 'lucide-react';
import { Button } from '../ui/button.tsx';
import { Card } from '../ui/card.tsx';

export function NoConnectionScreen() {
  return (
    <main className="flex min-h-dvh items-center justify-center p-4">
      <Card className="w-full max-w-md p-8">
        <p className="text-xs font-semibold text-accent">Tolvarin</p>
        <h1 className="mt-2 text-xl font-semibold">Sem conexão com o servidor</h1>
        <p className="mt-1 text-ink-muted">Não foi possível validar os dados iniciais da sua conta agora.</p>
        <Button
          variant="primary"
          size="lg"
          icon={<RefreshCw />}
          className="mt-6 w-full"
          onClick={() => location.reload()}
        >
          Tentar novamente
        </Button>
      </Card>
    </main>
  );
}
