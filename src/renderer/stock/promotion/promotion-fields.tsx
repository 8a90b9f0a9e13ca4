/*
 * Lays out the inputs of the promotion form next to the normal price and the discount that the
 * typed price would give. It keeps no state: the form passed in supplies the values, the errors
 * and the bindings of the inputs, and the discount arrives already worked out. The chosen start
 * date also sets the earliest day for the end.
 */
import { formatCentavos, formatCurrency } from '../../data/money.ts';
import type { FormFields } from '../../shell/form/use-form.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyTextField } from '../../shell/ui/fields/money-text-field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import type { PromotionForm, promotionDiscount } from './promotion-form.ts';

interface PromotionFieldsProps {
  form: FormFields<PromotionForm>;
  /**
   * In reais, like the product's price; the saving shown below it is in centavos and needs the
   * other formatter.
   */
  normalPrice: number;
  /**
   * Has 0 centavos when the price is no valid promotion, which hides the discount line.
   */
  discount: ReturnType<typeof promotionDiscount>;
}

/**
 * Used both as the input's limit and in the counter beneath it, so that the two can't disagree.
 */
const LONGEST_DESCRIPTION = 200;

export function PromotionFields({ form, normalPrice, discount }: PromotionFieldsProps) {
  const { values, errors } = form;
  return (
    <div className="grid gap-x-5 gap-y-3 sm:grid-cols-2">
      <div>
        <p className="mb-1.5 font-medium">Preço Normal</p>
        <p className="money text-xl leading-10 font-semibold">{formatCurrency(normalPrice)}</p>
      </div>
      <Field label="Novo Preço Promocional" required error={errors.preco}>
        <MoneyTextField autoFocus {...form.field('preco')} />
      </Field>
      {discount.centavos > 0 && (
        <p className="col-span-full flex flex-wrap items-center gap-x-2 sm:justify-end">
          <Badge tone="success">{discount.percent}%</Badge>
          <span className="font-medium text-success-ink">Desconto Aplicado!</span>
          <span className="text-ink-muted">Economia de {formatCentavos(discount.centavos)}</span>
        </p>
      )}
      <Field label="Data de Início" required error={errors.inicio}>
        <DateField {...form.field('inicio')} />
      </Field>
      <Field
        label="Data de Término (Opcional)"
        hint={values.fim ? 'Promoção com período definido' : 'Promoção permanente'}
      >
        <DateField min={values.inicio} placeholder="Sem data fim" {...form.field('fim')} />
      </Field>
      <Field
        label="Descrição (Opcional)"
        hint={`${values.descricao.length}/${LONGEST_DESCRIPTION}`}
        className="col-span-full"
      >
        <TextArea
          rows={3}
          maxLength={LONGEST_DESCRIPTION}
          placeholder="Ex: Queima de estoque, Black Friday, Aniversário da loja..."
          {...form.text('descricao')}
        />
      </Field>
    </div>
  );
}
