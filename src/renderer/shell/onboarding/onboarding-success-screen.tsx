/*
 * Tells the owner that the company is set up while the system is being opened. It only displays;
 * the waiting and the navigation are done by OpeningSystem, which renders it.
 */
import { Check, LoaderCircle } from 'lucide-react';

/**
 * Without a name, or with an empty one, that line is left out.
 */
export function OnboardingSuccessScreen({ empresaNome }: { empresaNome: string | undefined }) {
  return (
    <main role="status" className="flex min-h-dvh flex-col items-center justify-center p-6 text-center">
      <span className="flex size-24 items-center justify-center rounded-full bg-success text-white">
        <Check className="size-14" />
      </span>
      <h1 className="mt-8 text-2xl font-semibold">Empresa configurada com sucesso!</h1>
      {empresaNome && <p className="mt-1 text-lg text-ink-muted">{empresaNome}</p>}
      <p className="mt-8 flex items-center gap-2 text-ink-muted">
        <LoaderCircle className="size-5 animate-spin text-accent" />
        Abrindo o sistema...
      </p>
    </main>
  );
}
