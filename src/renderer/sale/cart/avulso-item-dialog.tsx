import { CirclePlus } from 'lucide-react';
import { useRef, useState } from 'react';
import { formatCentavos, formatCurrency, toCentavos } from '../../data/money.ts';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { typedByHand } from '../../shell/keys/marks.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { keyHint } from '../../shell/ui/key-hint.ts';
import { toast } from '../../shell/ui/toast.ts';

interface AvulsoItemDialogProps {
  isOpen: boolean;
  onOpenChange: (open: boolean) => void;
  /** The amount is in reais. */
  onAdd: (nome: string, valor: number) => void;
}

/** Sells something that has no product record. */
export function AvulsoItemDialog({ isOpen, onOpenChange, onAdd }: AvulsoItemDialogProps) {
  return (
    <Dialog open={isOpen} onOpenChange={onOpenChange} size="sm">
      <DialogHeader icon={<CirclePlus />} title="Venda Avulsa" subtitle={`Produto sem cadastro${keyHint(' — F9')}`} />
      <AvulsoForm onAdd={onAdd} onClose={() => onOpenChange(false)} />
    </Dialog>
  );
}

const VENDA_AVULSA_QUICK_VALUES = [5, 10, 20, 50];
const LONGEST_NAME = 100;

function AvulsoForm({ onAdd, onClose }: Pick<AvulsoItemDialogProps, 'onAdd'> & { onClose: () => void }) {
  const [typedName, setTypedName] = useState('');
  const [typedValue, setTypedValue] = useState<number | null>(null);
  const nameField = useRef<HTMLInputElement>(null);
  const valueField = useRef<HTMLInputElement>(null);
  const nome = typedName.trim();
  const centavos = typedValue ?? 0;
  const amount = formatCentavos(centavos);
  const isValid = nome !== '' && centavos > 0;

  function confirm() {
    if (!nome) {
      toast.error('Nome obrigatório', 'Digite o nome do produto.');
      nameField.current?.focus();
    } else if (centavos <= 0) {
      toast.error('Valor inválido', 'Digite um valor maior que zero.');
      valueField.current?.focus();
    } else {
      onAdd(nome, centavos / 100);
      onClose();
      toast.success('Produto adicionado', `${nome} — ${amount}`);
    }
  }

  function takeQuickValue(reais: number) {
    setTypedValue(toCentavos(reais));
    valueField.current?.focus();
  }

  const keys = useDialogKeys((event) => {
    const { key, target, repeat } = event;
    if (key !== 'Enter') return false;
    if (target === nameField.current) valueField.current?.focus();
    else if (target !== valueField.current) return false;
    else if (!repeat) confirm();
    return true;
  });

  return (
    <>
      <DialogBody ref={keys} className="space-y-4">
        <Field label="Nome do produto" hint={`${typedName.length}/${LONGEST_NAME}`}>
          <TextField
            // An article that isn't registered may be named by its code alone.
            {...(/\p{L}/u.test(typedName) && typedByHand)}
            ref={nameField}
            size="lg"
            placeholder="Ex: Serviço de instalação, produto especial..."
            maxLength={LONGEST_NAME}
            value={typedName}
            onChange={(event) => setTypedName(event.target.value)}
          />
        </Field>
        <div className="space-y-2">
          <Field label="Valor unitário">
            <MoneyField
              ref={valueField}
              size="lg"
              inputMode="decimal"
              value={typedValue}
              onValueChange={setTypedValue}
            />
          </Field>
          <div className="grid grid-cols-4 gap-2">
            {VENDA_AVULSA_QUICK_VALUES.map((reais) => (
              <Button key={reais} className="money px-0" onClick={() => takeQuickValue(reais)}>
                {formatCurrency(reais)}
              </Button>
            ))}
          </div>
        </div>
        <div className="h-12">
          {isValid && (
            <p className="flex h-full items-center justify-between gap-4 rounded-card bg-canvas px-4 text-base">
              <span className="truncate font-medium" title={nome}>
                {nome}
              </span>
              <span className="money font-semibold">{amount}</span>
            </p>
          )}
        </div>
      </DialogBody>
      <DialogFooter>
        <Button onClick={onClose}>Cancelar</Button>
        <Button variant="primary" className="min-w-44" disabled={!isValid} onClick={confirm}>
          {isValid ? `Adicionar ${amount}` : 'Adicionar ao Carrinho'}
        </Button>
      </DialogFooter>
    </>
  );
}
