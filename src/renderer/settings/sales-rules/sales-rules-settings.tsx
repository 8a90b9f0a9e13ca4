/*
 * Lays out the sales rules as one form: late-payment terms, switches for promotions, cancellation,
 * stock, quotes and product components, and the fiscal type at the end. The values, their check
 * and the saving come from useSalesRules. Each input is bound to a key of the form through
 * form.text or form.field, and SettingsForm receives the same form together with the save call, so
 * the sections share one set of values and one button.
 */
import { FileText, Layers, Lock, Package, Percent, Tag } from 'lucide-react';
import { Field } from '../../shell/ui/fields/field.tsx';
import { SwitchRow } from '../../shell/ui/fields/switch-row.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { SectionCard } from '../../shell/ui/section-card.tsx';
import { SettingsForm } from '../frame/settings-form.tsx';
import { FiscalTypeSection } from './fiscal-type-section.tsx';
import { useSalesRules } from './use-sales-rules.ts';

export function SalesRulesSettings() {
  // `hasDelivery` does two jobs that must agree: here it hides the stock switch for delivery, and
  // in checkSalesRules it keeps that key out of the body. `fiscal` comes apart from the form
  // because offline it is the stored choice, which can differ from the one in the form's values.
  const { form, fiscal, save, hasDelivery, isOffline } = useSalesRules();
  // In the last section `value` has to follow the spread of form.field, as the later prop wins.
  // The other way round, a type chosen before going offline could still show as selected. Of the
  // inputs, just the three late-payment ones show an error, since they are typed text that can
  // fail the check, while a switch holds a boolean. They are text fields with a numeric keyboard
  // hint rather than number inputs, which lets a decimal comma be typed as it is.
  return (
    <SettingsForm
      form={form}
      saveLabel="Salvar regras de venda"
      onSave={save}
      failureText="Não foi possível carregar as regras de venda."
    >
      <SectionCard icon={Percent} title="Juros por atraso">
        <div className="grid gap-x-5 gap-y-4 sm:grid-cols-3">
          <Field label="Juros ao dia (%)" hint="Ex.: 1,00 = 1% ao dia" error={form.errors.juros_dia_percentual}>
            <TextField inputMode="decimal" {...form.text('juros_dia_percentual')} />
          </Field>
          <Field label="Dias de carência" hint="Dias antes de cobrar atraso" error={form.errors.dias_carencia_atraso}>
            <TextField inputMode="numeric" {...form.text('dias_carencia_atraso')} />
          </Field>
          <Field label="Multa fixa (%)" hint="Use 0 para não aplicar multa" error={form.errors.multa_percentual}>
            <TextField inputMode="decimal" {...form.text('multa_percentual')} />
          </Field>
        </div>
      </SectionCard>

      <div className="grid gap-4 lg:grid-cols-2">
        <SectionCard icon={Tag} title="Produtos promocionais">
          <SwitchRow
            label="Exibir produtos em promoção"
            hint="Aparece no carrossel da tela inicial"
            {...form.field('exibir_produtos_promocionais_home')}
          />
        </SectionCard>
        <SectionCard icon={Lock} title="Seguranca no cancelamento">
          <SwitchRow
            label="Solicitar senha ao cancelar no PDV"
            hint="Exige a senha do proprietario ao remover um item ou cancelar a venda inteira."
            {...form.field('solicitar_senha_cancelamento_pdv')}
          />
        </SectionCard>
        <SectionCard icon={Package} title="Estoque">
          <SwitchRow
            label="Vender com estoque zerado"
            hint="Desativado, bloqueia adicionar no PDV, comanda ou orçamento um produto sem estoque suficiente."
            {...form.field('permitir_venda_estoque_zerado')}
          />
          {hasDelivery && (
            <SwitchRow
              label="Ocultar sem estoque no delivery"
              hint="Produto com estoque zerado some do cardápio do delivery e volta sozinho quando o estoque entrar."
              {...form.field('delivery_ocultar_sem_estoque')}
            />
          )}
        </SectionCard>
        <SectionCard icon={FileText} title="Orçamento">
          <SwitchRow
            label="Mostrar SKU no orçamento"
            hint="Exibe o código interno do produto embaixo da descrição, no PDF do orçamento."
            {...form.field('mostrar_sku_orcamento')}
          />
        </SectionCard>
      </div>

      <SectionCard
        icon={Layers}
        title="Componentes de produto"
        description="Escolha onde exibir tamanhos, sabores, complementos e adicionais vinculados aos produtos."
      >
        <div className="grid gap-2 *:rounded-control *:bg-canvas *:px-3 *:py-3 sm:grid-cols-3">
          <SwitchRow label="PDV" {...form.field('componentes_produto_pdv')} />
          <SwitchRow label="Comandas" {...form.field('componentes_produto_comandas')} />
          <SwitchRow label="Delivery" {...form.field('componentes_produto_delivery')} />
        </div>
      </SectionCard>

      <FiscalTypeSection {...form.field('fiscal')} value={fiscal} isOffline={isOffline} />
    </SettingsForm>
  );
}
