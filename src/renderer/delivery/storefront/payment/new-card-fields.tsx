import { Check } from 'lucide-react';
import { classes } from '../../../shell/ui/classes.ts';
import { StorefrontTextField } from '../kit/storefront-text-field.tsx';

export interface NewCardFieldsProps {
  holderName: string;
  cardNumber: string;
  expiryMonth: string;
  expiryYear: string;
  ccv: string;
  /** Offers to keep the card on the account. */
  exibirSalvarCartao?: boolean;
  salvarCartaoSelecionado?: boolean;
  onChangeSalvarCartao: (isWanted: boolean) => void;
  onChangeHolderName: (text: string) => void;
  onChangeCardNumber: (text: string) => void;
  onChangeExpiryMonth: (text: string) => void;
  onChangeExpiryYear: (text: string) => void;
  onChangeCcv: (text: string) => void;
}

export function NewCardFields({
  exibirSalvarCartao = false,
  salvarCartaoSelecionado = true,
  onChangeSalvarCartao,
  ...card
}: NewCardFieldsProps) {
  return (
    <div className="space-y-4">
      <StorefrontTextField
        rotulo="Nome no cartao"
        placeholder="NOME COMO ESTA NO CARTAO"
        autoComplete="cc-name"
        className="uppercase"
        valor={card.holderName}
        onValueChange={card.onChangeHolderName}
      />
      <StorefrontTextField
        rotulo="Numero do cartao"
        placeholder="0000 0000 0000 0000"
        inputMode="numeric"
        autoComplete="cc-number"
        valor={card.cardNumber}
        onValueChange={card.onChangeCardNumber}
      />
      <div className="grid grid-cols-3 gap-3">
        {shortFields.map(({ label, placeholder, autoComplete, value, onType }) => (
          <StorefrontTextField
            key={label}
            rotulo={label}
            placeholder={placeholder}
            inputMode="numeric"
            autoComplete={autoComplete}
            valor={card[value]}
            onValueChange={card[onType]}
          />
        ))}
      </div>
      {exibirSalvarCartao && (
        <button
          type="button"
          aria-pressed={salvarCartaoSelecionado}
          onClick={() => onChangeSalvarCartao(!salvarCartaoSelecionado)}
          className="flex w-full items-start gap-3 rounded-card border border-line-strong px-4 py-3 text-left hover:bg-canvas"
        >
          <span
            className={classes(
              'mt-px flex size-5 shrink-0 items-center justify-center rounded-badge border',
              salvarCartaoSelecionado
                ? 'border-(--delivery-primary) bg-(--delivery-primary) text-white'
                : 'border-edge',
            )}
          >
            {salvarCartaoSelecionado && <Check className="size-3.5" strokeWidth={3} />}
          </span>
          <span>
            <span className="block font-medium">Salvar cartao nesta conta</span>
            <span className="block text-xs text-ink-muted">
              Guardamos apenas o token seguro do gateway para compras futuras.
            </span>
          </span>
        </button>
      )}
      {/* Enter in a field pays, as the button below the form does. */}
      <button type="submit" hidden />
    </div>
  );
}

const shortFields = [
  {
    label: 'Mes',
    placeholder: 'MM',
    autoComplete: 'cc-exp-month',
    value: 'expiryMonth',
    onType: 'onChangeExpiryMonth',
  },
  { label: 'Ano', placeholder: 'AA', autoComplete: 'cc-exp-year', value: 'expiryYear', onType: 'onChangeExpiryYear' },
  { label: 'CVV', placeholder: '123', autoComplete: 'cc-csc', value: 'ccv', onType: 'onChangeCcv' },
] as const;
