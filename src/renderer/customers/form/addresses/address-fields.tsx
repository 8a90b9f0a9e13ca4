import { onlyDigits } from '../../../data/digits.ts';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { Switch } from '../../../shell/ui/fields/switch.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import type { EnderecoClientePayload } from '../../cliente-record.ts';
import { lookupCep } from '../../lookup-cep.ts';
import { capitalizeWords } from '../capitalize-words.ts';
import { LookupLabel } from '../lookup-label.tsx';
import { useLookup } from '../use-lookup.ts';
import { withCepAddress } from './address-list.ts';
import { CityField, StateField } from './place-fields.tsx';

export function AddressFields({ form }: { form: FormFields<EnderecoClientePayload> }) {
  const { values, errors, change, text } = form;
  const cepLookup = useLookup(postalRegister, (found) => change((address) => withCepAddress(address, found)));

  function typeCep(typed: string) {
    const cep = onlyDigits(typed).slice(0, postalRegister.length);
    change({ cep });
    void cepLookup.lookUp(cep);
  }

  return (
    <>
      <Field label={<LookupLabel busy={cepLookup.isRunning && 'Buscando endereço...'}>CEP</LookupLabel>}>
        <TextField
          inputMode="numeric"
          isTypedAnew={false}
          placeholder="01001000"
          readOnly={cepLookup.isRunning}
          value={values.cep ?? ''}
          onChange={(event) => typeCep(event.target.value)}
        />
      </Field>
      <Field label="Número">
        <TextField {...text('numero')} />
      </Field>
      <Field label="Endereço" required error={errors.endereco} className="col-span-full">
        <TextField placeholder="Rua, avenida, condomínio..." {...text('endereco')} />
      </Field>
      <Field label="Bairro">
        <TextField {...text('bairro', capitalizeWords)} />
      </Field>
      <StateField
        estado={values.estado ?? ''}
        onChoose={(estado) => estado !== values.estado && change({ estado, cidade: '' })}
      />
      <CityField estado={values.estado ?? ''} cidade={values.cidade ?? ''} onChoose={(cidade) => change({ cidade })} />
      <Field label="Complemento">
        <TextField {...text('complemento')} />
      </Field>
      <Field label="Ponto de referência" className="col-span-full">
        <TextField {...text('ponto_referencia')} />
      </Field>
      <div className="col-span-full rounded-card bg-canvas px-4 py-2">
        <Switch checked={Boolean(values.principal)} onCheckedChange={(principal) => change({ principal })}>
          <span>
            <span className="block font-medium">Definir como endereço principal</span>
            <span className="block text-xs text-ink-muted">
              Esse endereço passa a ser o principal do cliente no sistema.
            </span>
          </span>
        </Switch>
        <p className="pl-13 text-xs font-medium text-ink-muted">
          {values.principal ? 'Endereço principal ativo' : 'Endereço complementar'}
        </p>
      </div>
    </>
  );
}

const postalRegister = {
  length: 8,
  ask: lookupCep,
  failureTitle: 'Não foi possível buscar o CEP',
  failureAdvice: 'Preencha o endereço manualmente.',
};
