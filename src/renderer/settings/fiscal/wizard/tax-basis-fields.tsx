import type { ReactNode } from 'react';
import { AMBIENTES_FISCAIS } from '../../../shell/company/ambientes-fiscais.ts';
import { REGIMES_TRIBUTARIOS } from '../../../shell/company/regimes-tributarios.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { Select } from '../../../shell/ui/fields/select.tsx';
import type { AmbienteFiscal } from '../configuracao-fiscal-record.ts';
import type { TaxBasis } from './tax-basis.ts';

interface TaxBasisFieldsProps {
  values: TaxBasis;
  onChange: (changes: Partial<TaxBasis>) => void;
  regimeHint?: ReactNode;
  environmentHints: Record<AmbienteFiscal, ReactNode>;
}

/** Two cells of a form's grid. */
export function TaxBasisFields({ values, onChange, regimeHint, environmentHints }: TaxBasisFieldsProps) {
  const { regime_tributario, ambiente } = values;
  const hintColour = ambiente === 'producao' ? 'text-success-ink' : 'text-warning-ink';
  return (
    <>
      <Field label="Regime Tributário" required hint={regimeHint}>
        <Select<string>
          options={REGIMES_TRIBUTARIOS}
          value={regime_tributario}
          onValueChange={(chosen) => onChange({ regime_tributario: chosen })}
        />
      </Field>
      <Field
        label="Ambiente de Emissão"
        required
        hint={<span className={hintColour}>{environmentHints[ambiente]}</span>}
      >
        <Select
          options={AMBIENTES_FISCAIS}
          value={ambiente}
          onValueChange={(chosen) => onChange({ ambiente: chosen })}
        />
      </Field>
    </>
  );
}
