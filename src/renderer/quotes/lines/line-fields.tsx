import { toCentavos } from '../../data/money.ts';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import type { LineProps } from './line-props.ts';
import { DiscountKindSwitch, PercentageField } from './percentage-field.tsx';

type LineFieldProps = Pick<LineProps, 'item' | 'travarValor' | 'updateItem'>;

export function QuantityField({ item: { id, descricao, quantidade }, updateItem }: LineFieldProps) {
  return (
    <MoneyField
      withoutSign
      data-cell="quantidade"
      aria-label={`Quantidade: ${descricao}`}
      value={centavosOf(quantidade)}
      onValueChange={(hundredths) => updateItem(id, { quantidade: reaisOf(hundredths) })}
    />
  );
}

export function PriceField({ item: { id, descricao, precoUnitario }, travarValor, updateItem }: LineFieldProps) {
  return (
    <MoneyField
      withoutSign
      data-cell="preco"
      aria-label={`Valor unitário: ${descricao}`}
      disabled={travarValor}
      value={centavosOf(precoUnitario)}
      onValueChange={(centavos) => updateItem(id, { precoUnitario: reaisOf(centavos) })}
    />
  );
}

export function DiscountFields({ item, travarValor, updateItem }: LineFieldProps) {
  const { id, descricao, desconto, descontoTipo } = item;
  const field = {
    'data-cell': 'desconto',
    'aria-label': `Desconto por unidade: ${descricao}`,
    disabled: travarValor,
  };
  return (
    <div className="flex gap-1">
      <DiscountKindSwitch
        label={`Tipo do desconto: ${descricao}`}
        disabled={travarValor}
        value={descontoTipo}
        onValueChange={(tipo) => updateItem(id, { descontoTipo: tipo, desconto: null })}
      />
      {descontoTipo === 'percentual' ? (
        <PercentageField {...field} value={desconto} onValueChange={(value) => updateItem(id, { desconto: value })} />
      ) : (
        <MoneyField
          {...field}
          withoutSign
          value={centavosOf(desconto)}
          onValueChange={(centavos) => updateItem(id, { desconto: reaisOf(centavos) })}
        />
      )}
    </div>
  );
}

const centavosOf = (reais: number | null) => (reais === null ? null : toCentavos(reais));
const reaisOf = (centavos: number | null) => (centavos === null ? null : centavos / 100);
