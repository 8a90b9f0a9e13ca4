import { BadgeDollarSign } from 'lucide-react';
import { RadioGroup } from 'radix-ui';
import { useState } from 'react';
import { formatCentavos } from '../../data/money.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { Button } from '../../shell/ui/button.tsx';
import type { CostChangeItem, CostChoices } from './quote-costs.ts';

interface CostChangedDialogProps {
  /** Open while there are any. */
  itens: readonly CostChangeItem[];
  onCancelar: () => void;
  onConfirmar: (choices: CostChoices) => void;
}

/** Which cost a quote keeps for products that cost something else by now. */
export function CostChangedDialog(props: CostChangedDialogProps) {
  return props.itens.length > 0 && <CostQuestion {...props} />;
}

function CostQuestion({ itens, onCancelar, onConfirmar }: CostChangedDialogProps) {
  const all = (choice: 'antigo' | 'novo') => Object.fromEntries(itens.map(({ id }) => [id, choice]));
  const [choices, setChoices] = useState<CostChoices>(all('novo'));

  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<BadgeDollarSign />}
      title="O custo de produto mudou"
      cancelText="Voltar e revisar"
      saveText="Confirmar e salvar"
      onClose={onCancelar}
      onSave={() => onConfirmar(choices)}
    >
      <div className="space-y-4">
        <p className="text-ink-muted">
          Alguns itens têm um custo diferente do que estava salvo neste orçamento. Escolha qual manter.
        </p>
        {itens.length > 1 && (
          <div className="flex flex-wrap items-center gap-2">
            <span className="text-ink-muted">Marcar todos:</span>
            <Button size="sm" onClick={() => setChoices(all('antigo'))}>
              Custo antigo
            </Button>
            <Button size="sm" onClick={() => setChoices(all('novo'))}>
              Custo novo
            </Button>
          </div>
        )}
        {itens.map(({ id, descricao, custoAntigoCentavos, custoNovoCentavos }) => (
          <section key={id} className="space-y-2">
            <h3 className="font-medium wrap-anywhere">{descricao}</h3>
            <RadioGroup.Root
              aria-label={descricao}
              value={choices[id]}
              onValueChange={(choice) => setChoices({ ...choices, [id]: choice as 'antigo' | 'novo' })}
              className="grid grid-cols-2 gap-2"
            >
              <CostOption value="antigo" label="Manter antigo" centavos={custoAntigoCentavos} />
              <CostOption value="novo" label="Usar novo" centavos={custoNovoCentavos} />
            </RadioGroup.Root>
          </section>
        ))}
      </div>
    </FormModal>
  );
}

function CostOption({ value, label, centavos }: { value: string; label: string; centavos: number }) {
  return (
    <RadioGroup.Item
      value={value}
      data-focus={value === 'novo' || undefined}
      className="flex min-h-12 items-center gap-3 rounded-control border border-line-strong px-3 py-2 text-left hover:bg-sunken aria-checked:border-accent aria-checked:bg-accent-soft"
    >
      <span className="flex size-4.5 shrink-0 items-center justify-center rounded-full border border-edge bg-surface">
        <RadioGroup.Indicator className="size-2.5 rounded-full bg-accent" />
      </span>
      <span>
        <span className="block">{label}</span>
        <span className="money font-semibold">{formatCentavos(centavos)}</span>
      </span>
    </RadioGroup.Item>
  );
}
