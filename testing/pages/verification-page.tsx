import { QueryClientProvider } from '@tanstack/react-query';
import { useState } from 'react';
import { createRoot } from 'react-dom/client';
import { queryClient } from '../../src/renderer/data/query-client.ts';
import { CompanyVerificationDialog } from '../../src/renderer/settings/verification/company-verification-dialog.tsx';
import { Toaster } from '../../src/renderer/shell/ui/toaster.tsx';

/** The dialog that the settings keep behind their disabled buttons. */
export function showVerification(): void {
  createRoot(document.body.appendChild(document.createElement('div'))).render(<Verification />);
}

function Verification() {
  const [open, setOpen] = useState(true);
  return (
    <QueryClientProvider client={queryClient}>
      <CompanyVerificationDialog open={open} onOpenChange={setOpen} />
      <Toaster />
    </QueryClientProvider>
  );
}
