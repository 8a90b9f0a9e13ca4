import { WandSparkles } from 'lucide-react';
import { toastApiError } from '../../data/api-error.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { refreshProducts } from '../refresh-products.ts';
import { CategorySelect } from '../registries/registry-selects.tsx';
import type { Servico } from '../servico-record.ts';
import { criarServico, editarServico } from '../servicos.ts';
import { checkService, serviceFormOf } from './service-form.ts';
import { ServiceTaxCodePicker } from './service-tax-code-picker.tsx';

interface ServiceFormDialogProps {
  isOpen: boolean;
  /** Also after a save. The dialog refreshes the lists of services itself. */
  onClose: () => void;
  /** None for a new one. */
  servico?: Servico | null;
}

export function ServiceFormDialog({ isOpen, ...form }: ServiceFormDialogProps) {
  return isOpen && <OpenServiceForm key={form.servico?.id} {...form} />;
}

function OpenServiceForm({ servico = null, onClose }: Omit<ServiceFormDialogProps, 'isOpen'>) {
  const form = useForm({ initial: serviceFormOf(servico), check: checkService });
  const saving = useSave();

  function save() {
    if (!form.validate((message) => toast.error('Erro de validação', message))) return;
    void saving.run({
      write: (once) =>
        servico ? form.sendChanges((changes) => editarServico(servico.id, changes)) : criarServico(once(form.body)),
      success: servico
        ? ['Serviço atualizado', 'Serviço atualizado com sucesso.']
        : ['Serviço criado', 'Serviço criado com sucesso.'],
      failure: (error) => toastApiError(toast.error, error, 'Erro', 'Erro ao salvar serviço.'),
      refresh: refreshProducts,
      onSaved: onClose,
    });
  }

  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<WandSparkles />}
      title={servico ? 'Editar Serviço' : 'Novo Serviço'}
      subtitle={servico ? 'Atualize as informações do serviço' : 'Cadastre um novo serviço'}
      saveText={servico ? 'Atualizar Serviço' : 'Criar Serviço'}
      loading={saving.isSaving}
      onSave={save}
      onClose={onClose}
    >
      <div ref={form.ref} className="space-y-4">
        <Field label="Nome do Serviço" required error={form.errors.nome}>
          <TextField placeholder="Ex: Mão de Obra, Instalação, Manutenção..." maxLength={100} {...form.text('nome')} />
        </Field>
        <Field label="Descrição">
          <TextArea rows={3} placeholder="Descreva o serviço detalhadamente..." {...form.text('descricao')} />
        </Field>
        <Field label="Categoria">
          <CategorySelect tipo="servico" placeholder="Selecione uma categoria" {...form.field('categoria_id')} />
        </Field>
        <Field label={taxCodeLabel} hint="Se não selecionado, usa o código padrão das configurações fiscais.">
          <ServiceTaxCodePicker
            placeholder="Padrão da configuração fiscal"
            value={form.values.codigo_tributacao_nacional}
            onChange={(codigo_tributacao_nacional) => form.change({ codigo_tributacao_nacional })}
          />
        </Field>
        <fieldset>
          <legend className="mb-2 font-semibold">Preço e Tempo</legend>
          <div className="grid gap-4 sm:grid-cols-2">
            <Field label="Preço de Venda" required error={form.errors.precoCentavos}>
              <MoneyField {...form.field('precoCentavos')} />
            </Field>
            <Field label="Tempo Estimado (minutos)">
              <TextField type="number" inputMode="numeric" min={0} placeholder="Ex: 60" {...form.text('minutos')} />
            </Field>
          </div>
        </fieldset>
      </div>
    </FormModal>
  );
}

const taxCodeLabel = (
  <>
    Código de Tributação Nacional <span className="text-xs font-normal text-ink-muted">(opcional — NFS-e)</span>
  </>
);
