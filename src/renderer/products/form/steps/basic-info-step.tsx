import { LoaderCircle, WandSparkles } from 'lucide-react';
import { onlyDigits } from '../../../data/digits.ts';
import { scannedText } from '../../../sale/search/scanned-text.ts';
import { useDialogKeys } from '../../../shell/keys/dialog-keys.ts';
import { LONGEST_PAUSE_MS } from '../../../shell/keys/paces.ts';
import { DateField } from '../../../shell/ui/fields/date-field.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MaskedTextField } from '../../../shell/ui/fields/masked-text-field.tsx';
import { Select } from '../../../shell/ui/fields/select.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { withoutPrintedBlanks } from '../../barcode-rules.ts';
import { resolvePrepStationCode } from '../../product-preparation.ts';
import { PRODUCT_CONDITION_OPTIONS } from '../../produto-record.ts';
import {
  BrandSelect,
  CategorySelect,
  LocationSelect,
  PrepStationSelect,
  SupplierSelect,
} from '../../registries/registry-selects.tsx';
import { isFood, isWorn, typeChanges, typeOptions } from '../type-rules.ts';
import type { CodeField, CodeGenerators } from '../use-code-generators.ts';
import type { ProductForm } from '../use-product-form.ts';

interface ProductBasicInfoStepProps {
  form: ProductForm;
  codes: CodeGenerators;
  isSaving: boolean;
}

export function ProductBasicInfoStep({ form, codes, isSaving }: ProductBasicInfoStepProps) {
  const { values, errors } = form;
  const tipo = values.tipo_produto;
  // The scanned code of a new packaging would follow the old one. One of its digits may come late.
  const barcodeField = useDialogKeys<HTMLInputElement>((event) => {
    const scanned = event.target === barcodeField.current && scannedText(event, LONGEST_PAUSE_MS);
    if (scanned) form.change({ codigo_barras: scanned });
    return false;
  });

  return (
    <div className="grid gap-x-5 gap-y-4 md:grid-cols-2">
      <Field label="Nome do Produto" required error={errors.nome}>
        <TextField placeholder="Ex: Coca-Cola Lata 350ml" {...form.text('nome')} />
      </Field>
      <Field label="Código Interno (SKU)">
        <div className="flex gap-2">
          <TextField placeholder="Ex: 0921" {...form.text('codigo')} />
          <GenerateButton
            label="Gerar código interno curto e único"
            field="codigo"
            codes={codes}
            value={values.codigo}
          />
        </div>
      </Field>
      <Field label="Tipo de Produto">
        <Select
          placeholder="Selecione o tipo..."
          options={typeOptions(form.storedType)}
          value={tipo}
          onValueChange={(chosen) => form.change(typeChanges(chosen, form.stations))}
        />
      </Field>
      {isFood(tipo) && form.access.hasPreparationAccess && <PreparationFields form={form} />}
      <Field label="Código de Barras">
        <div className="flex gap-2">
          <TextField
            ref={barcodeField}
            placeholder="Ex: 7894900011517"
            {...form.text('codigo_barras')}
            onChange={({ target }) => form.change({ codigo_barras: withoutPrintedBlanks(target.value) })}
          />
          <GenerateButton
            label="Gerar código de barras aleatório único"
            field="codigo_barras"
            codes={codes}
            value={values.codigo_barras}
            disabled={isSaving}
          />
        </div>
      </Field>
      {isFood(tipo) && (
        <Field label="Data de Validade">
          <DateField {...form.field('data_validade')} />
        </Field>
      )}
      {isWorn(tipo) && <ColourAndSize form={form} isShoe={tipo === 'calcado'} />}
      <Field label="Estado do Produto">
        <Select options={PRODUCT_CONDITION_OPTIONS} {...form.field('condicao')} />
      </Field>
      <hr className="col-span-full my-1 border-line" />
      <Field label="Categoria" required error={errors.categoria_id}>
        <CategorySelect placeholder="Selecione uma categoria..." {...form.field('categoria_id')} />
      </Field>
      <Field label="Marca">
        <BrandSelect placeholder="Selecione uma marca..." {...form.field('marca_id')} />
      </Field>
      <Field label="Localização">
        <LocationSelect placeholder="Selecione a localização..." {...form.field('localizacao_id')} />
      </Field>
      <Field label="Fornecedor">
        <SupplierSelect placeholder="Selecione o fornecedor..." {...form.field('fornecedor_id')} />
      </Field>
    </div>
  );
}

interface GenerateButtonProps {
  label: string;
  field: CodeField;
  codes: CodeGenerators;
  /** Of the field. */
  value: string;
  disabled?: boolean;
}

function GenerateButton({ field, codes, value, ...button }: GenerateButtonProps) {
  const isGenerating = codes.isGenerating(field);
  return (
    <IconButton
      variant="secondary"
      // Tab leads from a code that was typed to the next field, which would be filled in here.
      tabIndex={value ? -1 : undefined}
      aria-busy={isGenerating}
      onClick={() => codes.generate(field)}
      {...button}
    >
      {isGenerating ? <LoaderCircle className="animate-spin" /> : <WandSparkles />}
    </IconButton>
  );
}

function PreparationFields({ form }: { form: ProductForm }) {
  const { gera_preparo, destino_preparo, tipo_produto } = form.values;

  function answer(choice: string) {
    const station = destino_preparo || resolvePrepStationCode(tipo_produto, form.stations);
    form.change(choice === 'sim' ? { gera_preparo: true, destino_preparo: station } : { gera_preparo: false });
  }

  return (
    <>
      <Field label="Gera Preparo?">
        <Select options={yesOrNo} value={gera_preparo ? 'sim' : 'nao'} onValueChange={answer} />
      </Field>
      {gera_preparo && (
        <>
          <Field label="Destino de Preparo">
            <PrepStationSelect placeholder="Selecione a estação..." {...form.field('destino_preparo')} />
          </Field>
          <Field label="Tempo de Preparo (min)">
            <MaskedTextField placeholder="Ex: 15" mask={onlyDigits} {...form.field('tempo_preparo_minutos')} />
          </Field>
        </>
      )}
    </>
  );
}

const yesOrNo = [
  { value: 'sim', label: 'Sim' },
  { value: 'nao', label: 'Não' },
];

function ColourAndSize({ form, isShoe }: { form: ProductForm; isShoe: boolean }) {
  return (
    <>
      <Field label="Cor">
        <TextField placeholder={isShoe ? 'Ex: Preto' : 'Ex: Azul marinho'} {...form.text('cor')} />
      </Field>
      <Field label={isShoe ? 'Numeração' : 'Tamanho'}>
        <TextField placeholder={isShoe ? 'Ex: 39, 40, 41' : 'Ex: P, M, G ou 48'} {...form.text('tamanho')} />
      </Field>
    </>
  );
}
