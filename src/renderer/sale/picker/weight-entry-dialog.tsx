import { Scale } from 'lucide-react';
import { useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { formatDecimal2, parseMoney, toCentavos } from '../../data/money.ts';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { noteEarlierText } from '../../shell/keys/presses.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Fact, FactList } from '../../shell/ui/fact-list.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyTextField } from '../../shell/ui/fields/money-text-field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { KeyCap } from '../../shell/ui/key-cap.tsx';
import { keyHint } from '../../shell/ui/key-hint.ts';
import { viewPartClasses, viewSwitchClasses } from '../../shell/ui/view-switch-classes.ts';
import type { Article } from '../cart/cart-item-record.ts';
import { chargedPrice } from '../ringing/article-price.ts';
import { steppedWeight, typeWeight, weightMask, weightText } from './typed-weight.ts';

interface WeightEntryDialogProps {
  isOpen: boolean;
  onClose: () => void;
  product: Article | null;
  /** Typed before the dialog opened. */
  grams?: string;
  /** Kilograms, above 0. */
  onConfirm: (weight: number) => void;
}

/** When no scale answers: the cashier types the weight, or the amount of money that the customer wants of it. */
export function WeightEntryDialog({ isOpen, product, ...entry }: WeightEntryDialogProps) {
  if (!product) return null;
  return (
    <Dialog open={isOpen} onOpenChange={entry.onClose} size="sm" className="sm:max-w-lg">
      <DialogHeader icon={<Scale />} title={product.nome} subtitle="Produto vendido por peso" />
      <WeightEntry product={product} {...entry} />
    </Dialog>
  );
}

type WeightEntryProps = Pick<WeightEntryDialogProps, 'grams' | 'onClose' | 'onConfirm'> & { product: Article };

function WeightEntry({ product, grams = '', onClose, onConfirm }: WeightEntryProps) {
  const [mode, setMode] = useState<Mode>('peso');
  const [text, setText] = useState(() => typeWeight('', grams));
  const field = useRef<HTMLInputElement>(null);
  const price = chargedPrice(product);
  const weight = mode === 'peso' ? Number(weightMask(text)) : parseMoney(text) / price;
  const value = mode === 'peso' ? toCentavos(weight * price) / 100 : parseMoney(text);
  const { caption, hint, arrows } = modes[mode];

  const keys = useDialogKeys((event) => {
    if (event.key === 'Enter' && !(event.target instanceof HTMLButtonElement)) {
      if (!event.repeat) confirm();
      return true;
    }
    // A click beside the field, or a touch screen, leaves it without the focus.
    if (/^[\d.,]$/.test(event.key) && field.current) {
      noteEarlierText(field.current);
      field.current.focus();
    }
    if (mode !== 'peso' || (event.key !== 'ArrowUp' && event.key !== 'ArrowDown')) return false;
    setText(steppedWeight(text, (event.key === 'ArrowUp' ? 1 : -1) * (event.shiftKey ? 100 : 10)));
    return true;
  });

  function switchTo(next: Mode) {
    flushSync(() => {
      setMode(next);
      setText('');
    });
    field.current?.focus();
  }

  function confirm() {
    if (weight <= 0) return;
    onConfirm(weight);
    onClose();
  }

  return (
    <>
      <DialogBody ref={keys} className="space-y-4">
        <FactList>
          <Fact label="Preço/Kg">{reais(price)}</Fact>
          {product.categoria && <Fact label="Categoria">{product.categoria}</Fact>}
        </FactList>
        {price > 0 && (
          <div className={`${viewSwitchClasses} w-full *:flex-1`}>
            {(['peso', 'valor'] as const).map((one) => (
              <button
                key={one}
                type="button"
                aria-pressed={one === mode}
                onClick={() => switchTo(one)}
                className={viewPartClasses(one === mode, false)}
              >
                {modes[one].label}
              </button>
            ))}
          </div>
        )}
        <Field label={caption} hint={hint + keyHint(arrows)}>
          {mode === 'peso' ? (
            <TextField
              ref={field}
              inputMode="numeric"
              // A weight that was begun elsewhere is typed on.
              isTypedAnew={grams === ''}
              data-number="weight"
              size="lg"
              placeholder="0.000"
              value={weightMask(text)}
              onChange={(event) => setText(typeWeight(text, event.target.value))}
              className="h-15 text-right text-3xl font-semibold"
            />
          ) : (
            <MoneyTextField ref={field} size="xl" value={text} onValueChange={setText} />
          )}
        </Field>
        <div className="h-20" aria-live="polite">
          {weight > 0 && value > 0 && (
            <div className="flex h-full flex-col justify-center rounded-card bg-canvas px-4">
              <p className="flex items-baseline justify-between gap-4 font-medium">
                {mode === 'peso' ? 'Valor a Pagar' : 'Peso Total'}
                <strong className="money text-2xl font-semibold">
                  {mode === 'peso' ? reais(value) : weightText(weight)}
                </strong>
              </p>
              <p className="money text-right text-xs text-ink-muted">
                {mode === 'peso' ? `${weight.toFixed(3)} kg ×` : `${reais(value)} ÷`} {reais(price)}/kg
              </p>
            </div>
          )}
        </div>
      </DialogBody>
      <DialogFooter>
        <Button onClick={onClose}>
          Cancelar <KeyCap>ESC</KeyCap>
        </Button>
        <Button variant="primary" disabled={weight <= 0} onClick={confirm}>
          Adicionar <KeyCap>Enter</KeyCap>
        </Button>
      </DialogFooter>
    </>
  );
}

type Mode = keyof typeof modes;

const modes = {
  peso: {
    label: 'Peso (kg)',
    caption: 'Digite o Peso',
    hint: 'Digite em gramas: 500 = 0.500 kg',
    arrows: ' · ↑↓ ajusta 10g · Shift+↑↓ ajusta 100g',
  },
  valor: {
    label: 'Valor (R$)',
    caption: 'Digite o Valor',
    hint: 'Ex: 25,00',
    arrows: '',
  },
};

const reais = (amount: number) => `R$ ${formatDecimal2(amount)}`;
