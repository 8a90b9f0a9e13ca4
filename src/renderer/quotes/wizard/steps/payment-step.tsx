import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { formasPagamentoQuery } from '../../../data/company/formas-pagamento.ts';
import type { FormaPagamento } from '../../../data/company/formas-pagamento-record.ts';
import { onlyDigits } from '../../../data/digits.ts';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { isInField, usePageKeys } from '../../../shell/keys/page-keys.ts';
import { FailedReadNotice } from '../../../shell/page/list-states.tsx';
import { PaymentMethodIcon } from '../../../shell/payment-method-icon.tsx';
import { Card } from '../../../shell/ui/card.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../../shell/ui/fields/money-field.tsx';
import { Select } from '../../../shell/ui/fields/select.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { PillFilter } from '../../../shell/ui/pill-filter.tsx';
import { installmentsOf, type QuoteDraft } from '../quote-draft.ts';

/** The payment that the quote offers. */
export function OrcamentoPaymentStep({ form }: { form: FormFields<QuoteDraft> }) {
  const { values, change, text, field } = form;
  const query = useQuery(formasPagamentoQuery());
  const methods = query.data ?? [];
  const place = methods.findIndex(({ id }) => id === values.forma_pagamento_id);
  const codigo = methods[place]?.codigo;
  const isFinanced = codigo === 'financiamento';
  const hasInstallments = isFinanced || codigo === 'cartao_credito' || installmentsOf(values) > 1;

  function choose(method: FormaPagamento | undefined) {
    if (!method) return;
    change({
      forma_pagamento_id: method.id,
      forma_pagamento_nome: method.nome,
      ...(!['cartao_credito', 'financiamento'].includes(method.codigo) && { parcelas: '1' }),
      ...(method.codigo !== 'financiamento' && { entradaCentavos: null }),
    });
  }

  // A stored quote may still have the down payment of another method.
  useEffect(() => {
    if (codigo && !isFinanced && values.entradaCentavos) change({ entradaCentavos: null });
  }, [codigo]);

  usePageKeys((event) => {
    const step = { ArrowDown: 1, ArrowRight: 1, ArrowUp: -1, ArrowLeft: -1 }[event.key];
    if (!step || isInField(event) || methods.length === 0) return;
    event.preventDefault();
    choose(methods.at(place < 0 ? 0 : (place + step) % methods.length));
  });

  const options = methods.map(({ id, nome, icon_classe }) => ({
    value: id,
    label: nome,
    icon: <PaymentMethodIcon iconClass={icon_classe} />,
  }));
  // The one in the quote may be switched off by now, or need a connection.
  if (place < 0 && values.forma_pagamento_id) {
    const iconClass = null;
    options.push({
      value: values.forma_pagamento_id,
      label: values.forma_pagamento_nome,
      icon: <PaymentMethodIcon iconClass={iconClass} />,
    });
  }

  return (
    <Card className="space-y-5 max-md:p-4">
      <FailedReadNotice query={query}>Não foi possível carregar as formas de pagamento.</FailedReadNotice>
      <Field label="Forma de Pagamento" required className="md:max-w-md">
        <Select
          options={options}
          value={values.forma_pagamento_id || null}
          onValueChange={(chosen) => choose(methods.find(({ id }) => id === chosen))}
          placeholder="Selecione a forma de pagamento"
          emptyText={query.isPending ? 'Carregando...' : 'Nenhuma forma disponível'}
          className="max-md:h-12"
        />
      </Field>
      {hasInstallments && (
        <div className="space-y-2">
          <p className="font-medium">Parcelas</p>
          <div className="flex flex-wrap items-center gap-3">
            <PillFilter
              label="Parcelas"
              choices={usualInstallments}
              className="flex-wrap"
              value={String(installmentsOf(values))}
              onValueChange={(parcelas) => change({ parcelas })}
            />
            <div className="w-20">
              <TextField
                aria-label="Número de parcelas"
                inputMode="numeric"
                maxLength={3}
                placeholder="Qtd"
                {...text('parcelas', onlyDigits)}
                onBlur={() => change({ parcelas: String(installmentsOf(values)) })}
              />
            </div>
          </div>
        </div>
      )}
      {(isFinanced || Boolean(values.entradaCentavos)) && (
        <Field label="Valor de Entrada" className="md:max-w-md">
          <MoneyField {...field('entradaCentavos')} />
        </Field>
      )}
    </Card>
  );
}

const usualInstallments = ['1', '2', '3', '4', '5', '6', '12', '24'].map((value) => ({ value, label: `${value}x` }));
