import { FailedReadNotice } from '../../../shell/page/list-states.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../../shell/ui/fields/money-field.tsx';
import { Select } from '../../../shell/ui/fields/select.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { type Prices, priceChanges } from '../price-rules.ts';
import { unitChanges, unitIdOf } from '../unit-rules.ts';
import type { ProductForm } from '../use-product-form.ts';
import { PermissionMaskedField } from './permission-masked-field.tsx';

export function ProductPricesStockStep({ form }: { form: ProductForm }) {
  return (
    <div className="space-y-5">
      <PriceFields form={form} />
      <hr className="border-line" />
      <StockFields form={form} />
    </div>
  );
}

function PriceFields({ form }: { form: ProductForm }) {
  const { values, errors, custoOculto } = form;
  const edit = (edited: Partial<Prices>) => form.change((before) => priceChanges(before, edited));

  const money = (name: 'custo' | 'preco' | 'preco_atacado', placeholder: string) => (
    <MoneyField
      placeholder={placeholder}
      value={values[name]}
      onValueChange={(centavos) => edit({ [name]: centavos })}
    />
  );

  const margin = (name: 'margem' | 'margem_atacado', placeholder: string) =>
    custoOculto ? (
      <PermissionMaskedField label="a margem" />
    ) : (
      <TextField
        inputMode="decimal"
        placeholder={placeholder}
        className="text-right"
        value={values[name]}
        onChange={({ target }) => edit({ [name]: target.value })}
      />
    );

  return (
    <div className="grid gap-4 sm:grid-cols-3 lg:grid-cols-5">
      <Field label="Custo (R$)" required={!custoOculto} error={errors.custo}>
        {custoOculto ? <PermissionMaskedField label="o custo" /> : money('custo', 'Ex: 2,50')}
      </Field>
      <Field label="Margem (%)" hint={!custoOculto && 'Digite a margem para calcular o preço automaticamente'}>
        {margin('margem', 'Ex: 100')}
      </Field>
      <Field label="Preço de Venda (R$)" required error={errors.preco}>
        {money('preco', 'Ex: 5,00')}
      </Field>
      <Field label="Preço de Atacado (R$)" hint="Usado quando a venda é marcada como atacado no PDV">
        {money('preco_atacado', 'Opcional')}
      </Field>
      <Field label="Margem Atacado (%)" hint={!custoOculto && 'Calcula o preço de atacado automaticamente'}>
        {margin('margem_atacado', 'Ex: 50')}
      </Field>
    </div>
  );
}

function StockFields({ form }: { form: ProductForm }) {
  const unidades = form.unitsQuery.data ?? [];
  return (
    <>
      <div className="grid gap-4 sm:grid-cols-3">
        <Field label="Estoque Atual">
          <TextField inputMode="decimal" placeholder="Ex: 50" {...form.text('estoque_atual', asQuantity)} />
        </Field>
        <Field label="Estoque Mínimo">
          <TextField inputMode="decimal" placeholder="Ex: 5" {...form.text('estoque_minimo', asQuantity)} />
        </Field>
        <Field label="Unidade de Medida">
          <Select
            placeholder="Selecione a unidade..."
            options={unidades.map(({ id, descricao, codigo }) => ({
              value: String(id),
              label: `${descricao} (${codigo})`,
            }))}
            value={unitIdOf(form.values, unidades)}
            onValueChange={(id) => form.change(unitChanges(id, unidades))}
          />
        </Field>
      </div>
      <FailedReadNotice query={form.unitsQuery}>Não foi possível carregar as unidades de medida.</FailedReadNotice>
    </>
  );
}

const asQuantity = (typed: string) => typed.replace(/[^\d,.-]/g, '');
