import { TriangleExclamationPoint } from 'lucide-react';
import { Card } from '../ui/card.tsx';

export function NotFoundPage() {
  return (
    <main className="flex min-h-dvh items-center justify-center p-4">
      <Card className="w-full max-w-md p-6">
        <h1 className="flex items-center gap-3 text-xl font-semibold">
          <TriangleExclamationPoint className="size-7 shrink-0 text-danger" />
          404 Página Não Encontrada
        </h1>
        <p className="mt-3 text-ink-muted">Você entrou na página errada ou a página não existe.</p>
      </Card>
    </main>
  );
}
