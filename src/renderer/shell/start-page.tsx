/*
 * Renders a full-page introduction with the product name, a few areas as plain tiles, and whether
 * the server can be reached. The tiles come from a fixed list and lead nowhere. ServerState asks
 * the health address when it mounts and keeps the answer in its own state, so the rest of the page
 * doesn't wait for it.
 */
import { Boxes, ChartColumn, type LucideIcon, ShoppingCart, UsersRound } from 'lucide-react';
import { useEffect, useState } from 'react';
import { serverOrigin } from '../../settings.ts';
import { StatusDot } from './ui/badge.tsx';
import { CashRegister } from './ui/cash-register.tsx';

const AREAS: { icon: LucideIcon; name: string; detail: string }[] = [
  { icon: ShoppingCart, name: 'PDV', detail: 'Ponto de Venda' },
  { icon: ChartColumn, name: 'Relatórios', detail: 'Análises' },
  { icon: Boxes, name: 'Estoque', detail: 'Inventário' },
  { icon: UsersRound, name: 'Clientes', detail: 'Gestão' },
];

export function StartPage() {
  return (
    <main className="flex min-h-dvh flex-col justify-center gap-12 bg-accent px-6 py-12 text-white sm:px-20">
      <header>
        <span className="mb-8 flex size-16 items-center justify-center rounded-dialog bg-surface text-accent">
          <CashRegister className="size-9" />
        </span>
        <h1 className="text-4xl font-semibold tracking-tight">Tolvarin PDV</h1>
        <p className="mt-2 text-lg">Sistema Inteligente de Gestão Financeira</p>
      </header>
      <ul className="grid max-w-md grid-cols-1 gap-3 sm:grid-cols-2">
        {AREAS.map(({ icon: Icon, name, detail }) => (
          <li key={name} className="flex items-center gap-3 rounded-card bg-accent-strong px-4 py-3.5">
            <Icon className="size-6 shrink-0" />
            <span>
              <strong className="block text-base font-semibold">{name}</strong>
              {detail}
            </span>
          </li>
        ))}
      </ul>
      <ServerState />
    </main>
  );
}

function ServerState() {
  // Undefined means that no answer has come yet. It is kept apart from false so that no failure
  // shows while the request is still running.
  const [online, setOnline] = useState<boolean>();
  useEffect(() => {
    // fetch also resolves on HTTP errors, so ok has to tell a 200 from a 500; the second handler
    // gets requests that fail outright, as without a network. Nothing asks again, so the first
    // answer stays until the next mount.
    fetch(`${serverOrigin}/api/health`).then(
      (answer) => setOnline(answer.ok),
      () => setOnline(false),
    );
  }, []);

  if (online === undefined) return null;
  return (
    <p className="self-start rounded-control bg-surface px-4 py-2.5 text-ink" role="status">
      <StatusDot tone={online ? 'success' : 'danger'}>
        {online ? 'Servidor conectado' : 'Sem conexão com o servidor'}
      </StatusDot>
    </p>
  );
}
