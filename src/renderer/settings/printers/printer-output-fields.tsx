/*
 * Picks the output fields by destination and binds them to the caller's form. A station gets
 * width, copies and the print switch; balcao has the sale modes in place of the switch; etiqueta
 * gets nothing at all. The same rules decide in printer-form which fields are saved.
 */
import type { FormFields } from '../../shell/form/use-form.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { SwitchRow } from '../../shell/ui/fields/switch-row.tsx';
import { OptionGroup } from './option-group.tsx';
import { hasAutoPrintSwitch, takesCopies, takesPaperWidth } from './print-destinations.ts';
import type { ImpressoraDestino } from './printer-form.ts';

/** Paper, copies and what prints by itself, as far as the destination has a say in them. */
export function PrinterOutputFields({ form, destino }: { form: FormFields<ImpressoraDestino>; destino: string }) {
  // Another destino swaps the fields but leaves the form's values alone, so a width chosen for one
  // destination carries over to the next.
  return (
    <>
      <div className="grid grid-cols-2 gap-4">
        {takesPaperWidth(destino) && (
          <Field label="Largura do papel">
            <Select options={paperWidths} {...form.field('largura')} />
          </Field>
        )}
        {takesCopies(destino) && (
          <Field label="Vias">
            <Select options={copies} {...form.field('vias')} />
          </Field>
        )}
      </div>
      {destino === 'balcao' && (
        <OptionGroup label="Automação da venda" options={saleAutomations} {...form.field('autoVendaModo')} />
      )}
      {hasAutoPrintSwitch(destino) && (
        <SwitchRow
          label="Impressao automatica"
          hint={destino === 'delivery' ? autoPrintHint : `${autoPrintHint} ${boardHint}`}
          {...form.field('autoImprimir')}
        />
      )}
    </>
  );
}

/**
 * Stands alone for delivery; a station's switch adds the hint about its board.
 */
const autoPrintHint = 'Imprime automaticamente quando este destino for acionado.';

/** Of a preparation station: the next start prints whatever still waits there. */
const boardHint = 'Ao abrir o programa, imprime também o que está no quadro: finalize antes o que já saiu.';

/**
 * The values are text, as the form holds them, and become numbers only on saving.
 */
const paperWidths = [
  ...['48', '58', '80', '110'].map((value) => ({ value, label: `${value}mm` })),
  { value: '210', label: 'A4 (210mm)' },
];

/**
 * Index 0 gives "1" and index 9 gives "10".
 */
const copies = Array.from({ length: 10 }, (_, index) => String(index + 1)).map((value) => ({ value, label: value }));

/**
 * Literal types again, so that the chosen value fits autoVendaModo.
 */
const saleAutomations = [
  { value: 'manual', name: 'Manual', description: 'Nao imprime automaticamente.' },
  {
    value: 'nao_fiscal',
    name: 'Nao fiscal',
    description: 'Imprime recibo automaticamente em POS, abatimentos e faturamentos.',
  },
  {
    value: 'fiscal',
    name: 'NFC-e',
    description: 'Emite automaticamente o fiscal; se estiver manual, o modal segue com reimprimir e emitir NFC-e.',
  },
] as const;
