import type { ReactNode } from 'react';
import { keepDecimal } from '../../../data/numbers.ts';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../../shell/ui/fields/money-field.tsx';
import { Switch } from '../../../shell/ui/fields/switch.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { DeliveryLinkField } from './delivery-link-field.tsx';
import type { DeliverySettingsForm } from './delivery-settings-form.ts';

interface DeliveryGeneralTabProps {
  form: FormFields<DeliverySettingsForm>;
  /** The picker of the cover photo. */
  capa: ReactNode;
}

export function DeliveryGeneralTab({ form, capa }: DeliveryGeneralTabProps) {
  const { aberto } = form.values;
  return (
    <div className="space-y-6">
      {capa}
      <div className="grid gap-x-5 gap-y-4 sm:grid-cols-2">
        <Field label="Taxa de entrega fixa (R$)">
          <MoneyField {...form.field('taxaFixaCentavos')} />
        </Field>
        <Field label="Taxa de entrega (%)" hint="Não entra nos pedidos: eles cobram só a taxa fixa.">
          <TextField inputMode="decimal" {...form.text('taxaPercentual', keepDecimal)} />
        </Field>
        <Field
          label="Raio de entrega (km)"
          className="sm:col-span-2"
          hint="Pedidos fora deste raio, calculado a partir do endereço da empresa, serão bloqueados. Deixe vazio para não limitar."
        >
          <TextField inputMode="decimal" placeholder="Ex: 5" {...form.text('raioKm', keepDecimal)} />
        </Field>
        <Field label="Tempo de preparação (min)" hint="Quanto tempo leva para preparar o pedido.">
          <TextField type="number" min={1} step={1} placeholder="Ex: 30" {...form.text('minutosPreparo')} />
        </Field>
        <Field label="Tempo de entrega (min)" hint="Quanto tempo leva para chegar ao cliente após o preparo.">
          <TextField type="number" min={1} step={1} placeholder="Ex: 30" {...form.text('minutosEntrega')} />
        </Field>
      </div>
      <div className="divide-y divide-line border-y border-line">
        <SettingSwitch
          heading="Status do Delivery"
          text={aberto ? 'Aceitando pedidos' : 'Não aceitando pedidos'}
          hint="Quando fechado, clientes não poderão fazer novos pedidos pelo link público."
          {...form.field('aberto')}
        />
        <SettingSwitch
          heading="Aceite automático"
          text="Aceitar pedidos automaticamente"
          hint="Quando ligado, pedidos novos do delivery e do iFood já entram como aceitos."
          {...form.field('aceiteAutomatico')}
        />
        <SettingSwitch
          heading="Enviar para o preparo?"
          text="Enviar pedidos do delivery para o preparo"
          hint="Cada item vai para a estação definida no cadastro do produto (Cozinha, Bar, Espetos...). Quando desligado, os pedidos continuam no delivery, mas não geram itens na tela de preparo."
          {...form.field('enviarParaCozinha')}
        />
        <SettingSwitch
          heading="Agendamento"
          text="Permitir que o cliente agende entrega ou retirada"
          hint="Quando ligado, o delivery público mostra opções de agendamento respeitando os horários da empresa."
          {...form.field('aceitarAgendamento')}
        />
      </div>
      <DeliveryLinkField {...form.field('slug')} />
    </div>
  );
}

interface SettingSwitchProps {
  heading: string;
  text: string;
  hint: string;
  value: boolean;
  onValueChange: (isOn: boolean) => void;
}

function SettingSwitch({ heading, text, hint, value, onValueChange }: SettingSwitchProps) {
  return (
    <section aria-label={heading} className="py-3">
      <h3 className="font-semibold">{heading}</h3>
      <Switch checked={value} onCheckedChange={onValueChange} className="w-full flex-row-reverse justify-between">
        {text}
      </Switch>
      <p className="text-xs text-ink-muted">{hint}</p>
    </section>
  );
}
