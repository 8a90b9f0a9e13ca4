import { useState } from 'react';
import { createRoot } from 'react-dom/client';
import { formatCep, formatCpf, formatPhoneBr } from '../../src/renderer/data/input-masks.ts';
import { MaskedTextField } from '../../src/renderer/shell/ui/fields/masked-text-field.tsx';

export function showFields(): void {
  createRoot(document.body).render(
    <>
      <Field name="CPF" mask={formatCpf} />
      <Field name="CEP" mask={formatCep} />
      <Field name="Telefone" mask={formatPhoneBr} />
    </>,
  );
}

function Field({ name, mask }: { name: string; mask: (text: string) => string }) {
  const [value, setValue] = useState('');
  return <MaskedTextField aria-label={name} mask={mask} value={value} onValueChange={setValue} />;
}
