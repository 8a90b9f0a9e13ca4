import { writtenPhone } from '../data/written-phone.ts';

/** With the phone number, where there is one. */
export function GuestName({ nome, telefone }: { nome: string; telefone: string | null }) {
  return (
    <p className="font-semibold wrap-anywhere">
      {nome}{' '}
      {telefone && <span className="font-normal whitespace-nowrap text-ink-muted">— {writtenPhone(telefone)}</span>}
    </p>
  );
}
