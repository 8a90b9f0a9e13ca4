import { BUSINESS_WEEKDAYS, settledClosingTime, USUAL_OPENING } from '../../../settings/hours/business-hours-rules.ts';
import { BusinessTimeField } from '../../../settings/hours/business-time-field.tsx';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { Switch } from '../../../shell/ui/fields/switch.tsx';
import { Cell, HeadCell, Table, TableHead } from '../../../shell/ui/tables/table.tsx';
import type { DeliveryHoursRow, DeliverySettingsForm } from './delivery-settings-form.ts';

export function DeliveryHoursTab({ form }: { form: FormFields<DeliverySettingsForm> }) {
  return (
    <>
      <h3 className="mb-2 font-semibold">Horários de funcionamento por dia</h3>
      <Table className="max-sm:[&_:is(td,th)]:px-1! max-sm:[&_input]:px-1.5 max-sm:[&_input::-webkit-calendar-picker-indicator]:hidden">
        <TableHead>
          <HeadCell>Dia</HeadCell>
          <HeadCell>Aberto?</HeadCell>
          <HeadCell>Abertura</HeadCell>
          <HeadCell>Fechamento</HeadCell>
        </TableHead>
        <tbody>
          {BUSINESS_WEEKDAYS.map(({ key, label: name }) => {
            const label = name.replace('-feira', '');
            const day = form.values[key];
            const change = (changes: Partial<DeliveryHoursRow>) =>
              form.change((values) => ({ [key]: { ...values[key], ...changes } }));
            return (
              <tr key={key} className="h-13 border-t border-line">
                <Cell className="font-medium">{label}</Cell>
                <Cell>
                  <Switch
                    aria-label={`${label}: aberto`}
                    checked={day.aberto}
                    onCheckedChange={(aberto) => change({ aberto })}
                  />
                </Cell>
                <Cell>
                  <BusinessTimeField
                    aria-label={`${label}: abertura`}
                    min="01:00"
                    disabled={!day.aberto}
                    value={day.abertura}
                    onValueChange={(abertura) => change({ abertura })}
                    settle={(entered) => entered || USUAL_OPENING}
                  />
                </Cell>
                <Cell>
                  <BusinessTimeField
                    aria-label={`${label}: fechamento`}
                    disabled={!day.aberto}
                    value={day.fechamento}
                    onValueChange={(fechamento) => change({ fechamento })}
                    settle={settledClosingTime}
                  />
                </Cell>
              </tr>
            );
          })}
        </tbody>
      </Table>
      <p className="mt-3 text-ink-muted">
        Defina horários diferentes para cada dia. Marque como fechado se não atender.
      </p>
    </>
  );
}
