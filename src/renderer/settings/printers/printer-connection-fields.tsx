/*
 * Edits how a printer is reached: first the mode, then the fields that this mode needs. All values
 * live in the caller's form, so a host typed for the network is still there after a look at
 * another mode. The device ports are asked for by a component of their own, which is mounted only
 * in mode "porta".
 */
import { useQuery } from '@tanstack/react-query';
import { onlyDigits } from '../../data/digits.ts';
import type { FormFields } from '../../shell/form/use-form.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { OptionGroup } from './option-group.tsx';
import { devicePortsQuery } from './printer-devices.ts';
import type { ImpressoraDestino } from './printer-form.ts';

interface PrinterConnectionFieldsProps {
  form: FormFields<ImpressoraDestino>;
  choices: readonly string[];
}

/**
 * The literal types let a chosen value be passed on as the form's modo without a cast.
 */
const modes = [
  { value: 'sistema', name: 'Local', description: 'Driver instalado.' },
  { value: 'rede', name: 'Rede', description: 'Compartilhada via IP.' },
  { value: 'porta', name: 'Porta', description: 'Sem driver (USB/COM).' },
] as const;

export function PrinterConnectionFields({ form, choices }: PrinterConnectionFieldsProps) {
  const { modo, nome } = form.values;
  // With no printers to offer, mode "sistema" falls back to a text field, since an empty list
  // would leave nothing to choose.
  const isChosenFromList = (mode: string) => mode === 'sistema' && choices.length > 0;

  /** A name that was typed for another mode is none that Windows knows. */
  function changeMode(next: ImpressoraDestino['modo']) {
    // With choices of just "Laser", going from "rede" to "sistema" empties the name "Cozinha" but
    // keeps "Laser". Without choices the name stays, as it can still be edited as text.
    form.change({ modo: next, nome: isChosenFromList(next) && !choices.includes(nome) ? '' : nome });
  }

  return (
    <>
      <OptionGroup
        label="Tipo de conexao"
        options={modes}
        value={modo}
        onValueChange={changeMode}
        className="grid gap-2 *:gap-2 *:p-2.5 sm:grid-cols-3 sm:[&_span_span+span]:text-xs"
      />
      <Field label={modo === 'rede' ? 'Nome amigavel' : 'Impressora'} required={modo === 'sistema'}>
        {isChosenFromList(modo) ? (
          <Select
            placeholder="Selecione uma impressora"
            options={choices.map((name) => ({ value: name, label: name }))}
            {...form.field('nome')}
          />
        ) : (
          <TextField
            placeholder={modo === 'rede' ? 'Ex: Impressora da cozinha' : 'Nome da impressora no sistema'}
            {...form.text('nome')}
          />
        )}
      </Field>
      {modo === 'rede' && (
        <div className="grid grid-cols-3 gap-4">
          <Field label="IP / Host" required className="col-span-2">
            <TextField placeholder="192.168.0.100" {...form.text('host')} />
          </Field>
          <Field label="Porta TCP">
            <TextField placeholder="9100" inputMode="numeric" maxLength={5} {...form.text('porta', onlyDigits)} />
          </Field>
        </div>
      )}
      {modo === 'porta' && <DevicePortField form={form} />}
    </>
  );
}

/**
 * Has three states: waiting while there is no answer, a list when ports were found, and a text
 * field when the answer is empty. Typed text is trimmed and put in capitals, so "com3" becomes
 * "COM3".
 */
function DevicePortField({ form }: Pick<PrinterConnectionFieldsProps, 'form'>) {
  const { data: ports } = useQuery(devicePortsQuery);
  const chosen = form.values.portaDispositivo;
  // A stored port may be unplugged now. It is added to the options so that the list can still show
  // it: with "COM3" stored and only "COM1" found, both are offered.
  const isUnlisted = chosen !== '' && !ports?.some(({ name }) => name === chosen);
  const options = [...(ports ?? []), ...(isUnlisted ? [{ name: chosen, description: '' }] : [])].map(
    ({ name, description }) => ({ value: name, label: description ? `${name} — ${description}` : name }),
  );

  return (
    <Field
      label="Porta do dispositivo"
      required
      hint="Gerenciador de Dispositivos → Portas para localizar a porta correta."
    >
      {!ports ? (
        <p role="status" className="flex h-10 items-center text-ink-muted">
          Buscando portas...
        </p>
      ) : ports.length > 0 ? (
        <Select placeholder="Selecione a porta..." options={options} {...form.field('portaDispositivo')} />
      ) : (
        <TextField
          placeholder="Ex: USB001, COM3, LPT1"
          {...form.text('portaDispositivo', (typed) => typed.trim().toUpperCase())}
        />
      )}
    </Field>
  );
}
