import { Eye, EyeOff, Smartphone } from 'lucide-react';
import { useState } from 'react';
import { IconButton } from '../shell/ui/icon-button.tsx';
import { type AparelhoRegistrado, aparelhoFromRecord } from './aparelho-record.ts';

/** The device of a quote or a service order; nothing when it has none. */
export function AparelhoInfoBox({ registro }: { registro: AparelhoRegistrado }) {
  const { modelo, senha, checklist } = aparelhoFromRecord(registro);
  if (!modelo && !senha && checklist.length === 0) return null;

  return (
    <section className="space-y-2 rounded-card bg-canvas p-4 text-sm">
      <h3 className="flex items-center gap-2 font-semibold">
        <Smartphone className="size-5 text-ink-muted" aria-hidden />
        Aparelho
      </h3>
      {modelo && (
        <p>
          <span className="text-ink-muted">Modelo:</span> {modelo}
        </p>
      )}
      {senha && <DevicePassword senha={senha} />}
      {checklist.length > 0 && (
        <table className="w-full">
          <caption className="pb-1 text-left text-ink-muted">Checklist de entrada</caption>
          <tbody>
            {checklist.map(({ item, estado }, row) => (
              <tr key={row} className="border-t border-line">
                <th scope="row" className="w-1/2 py-2 pr-4 text-left font-medium">
                  {item}
                </th>
                <td className="py-2">{estado || '—'}</td>
              </tr>
            ))}
          </tbody>
        </table>
      )}
    </section>
  );
}

function DevicePassword({ senha }: { senha: string }) {
  // Another device's password starts hidden again.
  const [shownSenha, setShownSenha] = useState('');
  const shown = shownSenha === senha;
  return (
    <p className="flex items-center gap-1">
      <span className="text-ink-muted">Senha:</span>
      <span className="min-w-0 break-all">{shown ? senha : '••••••'}</span>
      <IconButton
        label={shown ? 'Ocultar senha' : 'Mostrar senha'}
        size="sm"
        onClick={() => setShownSenha(shown ? '' : senha)}
      >
        {shown ? <EyeOff /> : <Eye />}
      </IconButton>
    </p>
  );
}
