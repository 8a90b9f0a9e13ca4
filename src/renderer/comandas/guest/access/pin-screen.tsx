import { LockKeyhole } from 'lucide-react';
import { type SyntheticEvent, useRef, useState } from 'react';
import { onlyDigits } from '../../../data/digits.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { Card } from '../../../shell/ui/card.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { Notice } from '../../../shell/ui/notice.tsx';
import { isWrongPin } from '../mesa-publica.ts';
import { companyName, type MesaDoCliente, staffWord, tableName } from '../mesa-publica-record.ts';

const PIN_LENGTH = 4;

interface PinScreenProps {
  mesa: MesaDoCliente;
  /** Rejects when the PIN is not accepted. */
  onSubmit: (pin: string) => Promise<void>;
}

export function PinScreen({ mesa, onSubmit }: PinScreenProps) {
  const [pin, setPin] = useState('');
  const [error, setError] = useState<string | null>(null);
  const field = useRef<HTMLInputElement>(null);
  const checking = useSave();
  const isComplete = pin.length === PIN_LENGTH;

  function type(text: string) {
    setPin(onlyDigits(text).slice(0, PIN_LENGTH));
    setError(null);
  }

  function submit(event: SyntheticEvent) {
    event.preventDefault();
    if (!isComplete) return;
    setError(null);
    void checking.run({ write: () => onSubmit(pin), failure: askAgain });
  }

  function askAgain(reason: unknown) {
    setError(
      isWrongPin(reason) ? `PIN incorreto. Verifique com o ${staffWord(mesa)}.` : 'Sessão encerrada ou PIN inválido.',
    );
    setPin('');
    field.current?.focus();
  }

  return (
    <Card className="w-full max-w-sm text-center">
      <p className="text-ink-muted">{companyName(mesa)}</p>
      <p className="text-xl font-semibold wrap-anywhere">{tableName(mesa)}</p>
      <form className="mt-4 flex flex-col gap-4 border-t border-line pt-4" onSubmit={submit}>
        <div>
          <h1 className="flex items-center justify-center gap-2 text-base font-semibold">
            <LockKeyhole className="size-5 text-accent" />
            Acesso à mesa
          </h1>
          <label htmlFor="table-pin" className="mt-1 block text-ink-muted">
            Digite o PIN de 4 dígitos fornecido pelo {staffWord(mesa)}
          </label>
        </div>
        <TextField
          ref={field}
          id="table-pin"
          autoFocus
          inputMode="numeric"
          isTypedAnew={false}
          placeholder="0000"
          aria-invalid={error !== null}
          value={pin}
          onChange={({ target }) => type(target.value)}
          className="h-16 text-center indent-[0.5em] text-3xl font-semibold tracking-[0.5em] placeholder:text-line-strong md:text-3xl"
        />
        {error && (
          <Notice tone="danger" className="text-left">
            {error}
          </Notice>
        )}
        <Button
          type="submit"
          variant="primary"
          size="lg"
          disabled={!isComplete}
          busy={checking.isSaving && 'Verificando...'}
        >
          Entrar
        </Button>
      </form>
    </Card>
  );
}
