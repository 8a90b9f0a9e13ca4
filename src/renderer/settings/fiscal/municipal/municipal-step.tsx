/*
 * Shows the municipal form and its save button, and leaves the state, the checks and the saving to
 * the form object it is given. Typed values go to that form, and its errors come back to the
 * fields they belong to. The texts that differ between wizards come with the form as well, so the
 * step needn't know which one it is in.
 */
import { Landmark, MapPin } from 'lucide-react';
import { useRef } from 'react';
import { keepDecimal } from '../../../data/numbers.ts';
import { ServiceTaxCodePicker } from '../../../products/services/service-tax-code-picker.tsx';
import { SaveButton } from '../../../shell/form/save-button.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MaskedTextField } from '../../../shell/ui/fields/masked-text-field.tsx';
import { SwitchRow } from '../../../shell/ui/fields/switch-row.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { SectionCard } from '../../../shell/ui/section-card.tsx';
import { StepButtons } from '../wizard/step-buttons.tsx';
import { digitsUpTo } from '../wizard/typed-numbers.ts';
import type { MunicipalForm } from './use-municipal-form.ts';

interface MunicipalStepProps {
  /**
   * Must come from useMunicipalForm: besides the fields, the step uses the texts, isSaving and
   * saveNfseMunicipal that the hook adds.
   */
  form: MunicipalForm;
  /**
   * Only shown, not edited or saved here. Without a city the whole line is left out, even when the
   * state is known.
   */
  city?: string | null;
  /**
   * Added after the city when there is one; a city without it stands alone.
   */
  uf?: string | null;
  /**
   * The only way to another step from here. Saving is given no step to move to, so the form stays
   * open after it.
   */
  onBack: () => void;
}

/** The last step of both wizards. */
export function MunicipalStep({ form, city, uf, onBack }: MunicipalStepProps) {
  return (
    <>
      <SectionCard icon={Landmark} title="Dados Municipais — NFS-e" description={form.texts.note}>
        {city && (
          <p className="flex items-center gap-2 text-ink-muted">
            <MapPin className="size-4 shrink-0" />
            <span>
              Município detectado: <b className="font-semibold text-ink">{city}</b>
              {uf && ` — ${uf}`}
            </span>
          </p>
        )}
        <MunicipalFields form={form} />
      </SectionCard>
      <SectionCard title="Configurações adicionais" className="gap-2">
        <SwitchRow
          label="ISS Retido na Fonte"
          hint="Quando o tomador recolhe o ISS no lugar da empresa"
          {...form.field('iss_retido')}
        />
        <SwitchRow
          label="Incentivador Cultural"
          hint="Empresa participante de incentivo cultural municipal"
          {...form.field('incentivador_cultural')}
        />
      </SectionCard>
      <StepButtons onBack={onBack}>
        <SaveButton loading={form.isSaving} onSave={form.saveNfseMunicipal}>
          Finalizar Configuração NFS-e
        </SaveButton>
      </StepButtons>
    </>
  );
}

/**
 * Three of the four fields can show an error. The series has none, because emptying it puts a 1
 * back at once.
 */
function MunicipalFields({ form }: { form: MunicipalForm }) {
  const { values, errors } = form;
  // Needed to select the text of the series field from code, which a controlled value alone can't
  // do.
  const series = useRef<HTMLInputElement>(null);

  // The form is changed first, and the selection waits in a microtask until this handler has
  // returned. Made at once, it would act on a field that is still empty and select nothing. A
  // typed 7 passes through unchanged.
  function typeSeries(typed: string) {
    form.change({ serie_dps: typed || '1' });
    // Selected, the 1 that fills an emptied field gives way to the next digit: 7 would become 17.
    if (!typed) queueMicrotask(() => series.current?.select());
  }

  // The fields spread what the form gives them. The series and the service code are wired by hand:
  // the first has to replace an empty value, and the picker hands over a bare code.
  return (
    <div ref={form.ref} className="grid gap-x-5 gap-y-4 md:grid-cols-3">
      <Field
        label="Inscrição Municipal (IM)"
        required
        hint="Número fornecido pela prefeitura"
        error={errors.inscricao_municipal}
      >
        <MaskedTextField mask={digitsUpTo(15)} placeholder="Ex: 12345" {...form.field('inscricao_municipal')} />
      </Field>
      <Field label="Alíquota ISS (%)" required hint="Consulte seu contador" error={errors.aliquota_iss}>
        <TextField
          inputMode="decimal"
          placeholder="5.00"
          action={<span className="pr-2 text-ink-faint">%</span>}
          {...form.text('aliquota_iss', keepDecimal)}
        />
      </Field>
      <Field label="Série DPS" hint="Apenas números. Padrão: 1">
        <MaskedTextField
          ref={series}
          mask={digitsUpTo(5)}
          placeholder="1"
          value={values.serie_dps}
          onValueChange={typeSeries}
        />
      </Field>
      <Field
        label="Serviço padrão (Código de Tributação Nacional)"
        required
        hint="Tabela oficial do Sistema Nacional NFS-e (item + subitem + desdobro nacional). Usado automaticamente ao emitir NFS-e. Pode ser sobrescrito por serviço no cadastro."
        error={errors.codigo_tributacao_nacional}
        className="col-span-full"
      >
        <ServiceTaxCodePicker
          placeholder="Selecione o serviço principal da empresa"
          value={values.codigo_tributacao_nacional}
          onChange={(codigo) => form.change({ codigo_tributacao_nacional: codigo })}
        />
      </Field>
    </div>
  );
}
