import { onlyDigits } from '../../data/digits.ts';
import { formatCentavos } from '../../data/money.ts';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import type { ClosingSettings } from '../closing-extras-rules.ts';
import { type Bill, type ExtrasEntry, offeredExtras } from './bill.ts';

interface ExtrasBoxProps {
  bill: Bill;
  settings: ClosingSettings | undefined;
  entry: ExtrasEntry;
  onChange: (entry: ExtrasEntry) => void;
}

/** Cover and service fee, where the company charges them and no payment has fixed them. */
export function ExtrasBox({ bill, settings, entry, onChange }: ExtrasBoxProps) {
  const { coverCentavos, feePercent } = offeredExtras(settings);
  if (bill.isFixed || (coverCentavos === 0 && feePercent === 0)) return null;

  return (
    <div className="divide-y divide-line rounded-card bg-canvas px-4">
      {coverCentavos > 0 && (
        <div className={row}>
          <Checkbox
            className="mr-auto"
            checked={entry.wantsCover}
            onCheckedChange={(wantsCover) => onChange({ ...entry, wantsCover })}
          >
            <span className="font-medium">Couvert</span>
            <span className="money text-ink-muted">{formatCentavos(coverCentavos)}/pessoa</span>
          </Checkbox>
          {entry.wantsCover && (
            <>
              <span className="flex items-center gap-2 max-sm:order-last max-sm:w-full max-sm:pb-1 max-sm:pl-7">
                <span aria-hidden="true">Pessoas</span>
                <HeadCountField
                  label="Pessoas"
                  value={entry.persons}
                  onChange={(persons) => onChange({ ...entry, persons })}
                />
              </span>
              <span className={amount}>{formatCentavos(bill.couvert_total_centavos)}</span>
            </>
          )}
        </div>
      )}
      {feePercent > 0 && (
        <div className={row}>
          <Checkbox
            className="mr-auto"
            checked={entry.wantsFee}
            onCheckedChange={(wantsFee) => onChange({ ...entry, wantsFee })}
          >
            <span className="font-medium">Taxa de serviço</span>
            <span className="text-ink-muted">{feePercent.toFixed(2)}%</span>
          </Checkbox>
          {entry.wantsFee && <span className={amount}>{formatCentavos(bill.taxa_servico_total_centavos)}</span>}
        </div>
      )}
    </div>
  );
}

const row = 'flex flex-wrap items-center gap-x-3 py-1';
const amount = 'money text-right font-semibold sm:min-w-24';

interface HeadCountFieldProps {
  label: string;
  value: string;
  maxLength?: number;
  onChange: (typed: string) => void;
}

export function HeadCountField({ label, value, maxLength = 3, onChange }: HeadCountFieldProps) {
  return (
    <span className="w-16 shrink-0">
      <TextField
        aria-label={label}
        inputMode="numeric"
        maxLength={maxLength}
        className="text-center"
        value={value}
        onChange={(event) => onChange(onlyDigits(event.target.value))}
      />
    </span>
  );
}
