/*
 * Covers the whole window while the company is being created and announces its text as a status.
 */
import { LoaderCircle } from 'lucide-react';

export function OnboardingCreatingOverlay() {
  return (
    <div
      role="status"
      className="fixed inset-0 z-40 flex flex-col items-center justify-center gap-4 bg-ink/80 text-lg font-medium text-white"
    >
      <LoaderCircle className="size-10 animate-spin" />
      Configurando sua empresa...
    </div>
  );
}
