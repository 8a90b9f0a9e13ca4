/*
 * Renders the first step of the goods wizard: the register's card, then the form for state
 * registration, tax basis, series, approximate tax and additional text. The form's state lives
 * with the caller, and each field is bound through `form`. The register's data feeds the card and
 * the hint under the state registration. The main button saves before going on if something
 * changed, and otherwise just moves to the next step.
 */
import { ArrowRight, FileText } from 'lucide-react';
import type { Ref } from 'react';
import { keepDecimal } from '../../../data/numbers.ts';
import { SaveButton } from '../../../shell/form/save-button.tsx';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { TextArea } from '../../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { SectionCard } from '../../../shell/ui/section-card.tsx';
import { SEFAZ_PORTALS } from '../sefaz-portals.ts';
import { StepButtons } from '../wizard/step-buttons.tsx';
import { TaxBasisFields } from '../wizard/tax-basis-fields.tsx';
import type { BasicsValues } from './basics-form.ts';
import { CompanyCard } from './company-card.tsx';
import type { CompanyFiscalData, CompanyRegistry } from './use-company-fiscal-data.ts';
import type { StepMoves } from './wizard-steps.ts';

interface CompanyStepProps {
  /**
   * `ref` lands on the grid around all the fields, including those of `SeriesAndTaxes`, not on a
   * single input.
   */
  form: FormFields<BasicsValues> & { ref: Ref<HTMLDivElement> };
  registry: CompanyRegistry;
  /**
   * Decides between saving and merely continuing, so an unchanged form goes on without a request.
   * The button also looks at `moves.isSaving`: should this turn false while a save is still
   * running, the save button stays in place with its loading state.
   */
  isChanged: boolean;
  moves: StepMoves;
}

export function CompanyStep({ form, registry, isChanged, moves }: CompanyStepProps) {
  // Spaces alone count as no registration, in line with the trim in `basicsBody`. This disables
  // both forms of the main button. An empty series does not, since `basicsBody` sends '1' for it.
  const lacksIe = form.values.inscricao_estadual.trim() === '';
  return (
    <>
      <CompanyCard registry={registry} />
      <SectionCard
        icon={FileText}
        title="Configurações Fiscais"
        description="💡 Dica: Preencha todas as informações com atenção. Estes dados serão usados na emissão das notas fiscais."
      >
        <div ref={form.ref} className="grid gap-x-5 gap-y-4 xl:grid-cols-3">
          <Field label="Inscrição Estadual (IE)" required hint={<IeHint {...registry.data} />}>
            <TextField placeholder="Digite a Inscrição Estadual" {...form.text('inscricao_estadual')} />
          </Field>
          <TaxBasisFields
            values={form.values}
            onChange={form.change}
            regimeHint={<RegimeHint regime={form.values.regime_tributario} />}
            environmentHints={environmentHints}
          />
          <SeriesAndTaxes form={form} />
        </div>
      </SectionCard>
      <StepButtons>
        {isChanged || moves.isSaving ? (
          <SaveButton loading={moves.isSaving} disabled={lacksIe} onSave={moves.saveAndGoOn}>
            Salvar e Continuar
          </SaveButton>
        ) : (
          <Button variant="primary" icon={<ArrowRight />} disabled={lacksIe} onClick={moves.next}>
            Continuar
          </Button>
        )}
      </StepButtons>
    </>
  );
}

/**
 * The register's data is spread into the props, so before it arrives, or without it, both are
 * undefined and the general hint shows. The automatic-fill text depends on what the register
 * knows, not on what is typed, so it stays after the user edits the field.
 */
function IeHint({ inscricao_estadual, uf }: CompanyFiscalData) {
  if (inscricao_estadual) return 'IE preenchida automaticamente da Receita Federal';
  // The link appears only for a state that has an entry in the table; otherwise the explanation
  // stands alone.
  const portal = SEFAZ_PORTALS[uf ?? ''];
  return (
    <>
      <b>Como encontrar:</b> Disponível no portal da SEFAZ do seu estado ou no cartão CNPJ da empresa.{' '}
      {portal && (
        <a
          href={portal}
          target="_blank"
          rel="noreferrer"
          className="font-medium whitespace-nowrap text-accent hover:underline"
        >
          Acessar SEFAZ {uf}
        </a>
      )}
    </>
  );
}

function RegimeHint({ regime }: { regime: string }) {
  // A regime without an entry falls back to an empty list, so both parts are undefined and React
  // renders nothing for them, where destructuring undefined would throw.
  const [name, text] = regimeHints[regime] ?? [];
  return (
    <>
      <b>{name}</b> {text}
    </>
  );
}

/**
 * The percentage stays text while it is typed and becomes a number only in `basicsBody`, where
 * '18,50' is sent as 18.5. `inputMode` merely suggests a keyboard and restricts nothing; the
 * length limits are what the browser enforces on typing.
 */
function SeriesAndTaxes({ form }: { form: FormFields<BasicsValues> }) {
  return (
    <div className="col-span-full grid gap-x-5 gap-y-4 border-t border-line pt-4 md:grid-cols-3">
      <h3 className="col-span-full font-semibold">Série e Impostos</h3>
      <Field label="Série" required hint='Geralmente "1". Consulte sua contabilidade.'>
        <TextField inputMode="numeric" maxLength={3} placeholder="1" {...form.text('serie_nfce')} />
      </Field>
      <Field label="Série Reserva (Opcional)" hint="Usada se houver problemas com a série principal.">
        <TextField inputMode="numeric" maxLength={3} placeholder="2" {...form.text('serie_nfce_reserva')} />
      </Field>
      <Field
        label="% Imposto Aproximado"
        required
        hint="Lei 12.741/2012. Comércio 15-20%, Serviços 13-25%. Consulte a contabilidade."
      >
        <TextField
          inputMode="decimal"
          placeholder="18.50"
          {...form.text('percentual_imposto_aproximado', keepDecimal)}
        />
      </Field>
      <Field
        label="Informações complementares (opcional)"
        hint='Sai em todas as notas (NF-e e NFC-e), no rodapé "Dados adicionais", junto com o valor aproximado dos tributos. Acentos e símbolos são removidos na nota.'
        className="col-span-full"
      >
        <TextArea
          maxLength={2000}
          placeholder="Ex.: Dados para depósito: Banco, agência e conta · Chave PIX · Vencimento em 7 dias"
          {...form.text('informacoes_complementares')}
        />
      </Field>
    </div>
  );
}

/**
 * Keyed by the value of `regime_tributario`. `RegimeHint` reads each pair by position, the name in
 * bold first and the text after it.
 */
const regimeHints: Partial<Record<string, [name: string, text: string]>> = {
  mei: ['MEI:', 'Microempreendedor Individual com faturamento até R$ 81 mil/ano.'],
  simples_nacional: [
    'Simples Nacional:',
    'Regime simplificado para pequenas empresas com faturamento até R$ 4,8 milhões/ano.',
  ],
  lucro_presumido: [
    'Lucro Presumido:',
    'Regime para empresas com faturamento até R$ 78 milhões/ano. Base de cálculo presumida.',
  ],
  lucro_real: ['Lucro Real:', 'Regime obrigatório para grandes empresas e faturamento acima de R$ 78 milhões/ano.'],
  lucro_arbitrado: ['Lucro Arbitrado:', 'Aplicado quando há problemas na escrituração contábil.'],
  imune_isento: ['Imune/Isento:', 'Para entidades sem fins lucrativos, ONGs e instituições beneficentes.'],
};

/**
 * The keys are the two values of `AmbienteFiscal`. The elements hold no state or props, so one set
 * built at load serves each render.
 */
const environmentHints = {
  homologacao: (
    <>
      Ambiente de testes. As notas emitidas aqui <b>NÃO TÊM VALOR FISCAL</b> e são canceladas pela SEFAZ.
    </>
  ),
  producao: (
    <>
      Notas emitidas aqui <b>TÊM VALOR FISCAL</b> e são enviadas para a SEFAZ. Use após validar tudo em homologação.
    </>
  ),
};
