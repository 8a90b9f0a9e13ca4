import { formatCentavos } from '../../data/money.ts';
import type { Produto } from '../../products/produto-record.ts';
import { classes } from '../../shell/ui/classes.ts';
import { MoneyTextField } from '../../shell/ui/fields/money-text-field.tsx';
import { isPricedByOptions, type PriceRow, percentChangeText } from './price-change.ts';

interface PriceLineProps {
  produto: Produto;
  row: PriceRow;
  readOnly: boolean;
  onType: (text: string) => void;
}

export function PriceLine({ produto, row, readOnly, onType }: PriceLineProps) {
  const { nome, cor, tamanho } = produto;
  const { text, currentCentavos, newCentavos, isValid, isChanged } = row;
  const current =
    isPricedByOptions(produto) && !isChanged
      ? 'preço das opções'
      : `${isChanged ? 'era' : 'atual'} ${formatCentavos(currentCentavos)}`;
  return (
    <div className="flex h-14 gap-3">
      <div className="min-w-0 flex-1">
        <p className="truncate font-medium" title={nome}>
          {nome}
        </p>
        <p className="text-xs text-ink-muted tabular-nums">{[cor, tamanho, current].filter(Boolean).join(' · ')}</p>
      </div>
      <div className="w-32 shrink-0">
        <MoneyTextField
          aria-label={['Preço novo de', nome, cor].filter(Boolean).join(' ')}
          aria-invalid={!isValid}
          className={isChanged ? 'border-success hover:border-success' : undefined}
          readOnly={readOnly}
          value={text}
          onValueChange={onType}
        />
        {isChanged && (
          <p
            className={classes(
              'pr-3 text-right text-xs font-medium tabular-nums',
              newCentavos > currentCentavos ? 'text-success-ink' : 'text-warning-ink',
            )}
          >
            {percentChangeText(row)}
          </p>
        )}
      </div>
    </div>
  );
}
