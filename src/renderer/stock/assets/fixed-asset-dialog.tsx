import { toastApiError } from '../../data/api-error.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { PillFilter } from '../../shell/ui/pill-filter.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { BEM_CATEGORIAS, BEM_STATUS_STYLES, bemCategoria } from './asset-kinds.ts';
import { atualizarBemPatrimonial, bensPatrimoniaisKey, criarBemPatrimonial } from './patrimonio.ts';
import type { BemPatrimonial, BemPatrimonialPayload } from './patrimonio-record.ts';

interface FixedAssetDialogProps {
  /** Absent for a new one. */
  bem?: BemPatrimonial;
  onClose: () => void;
}

export function FixedAssetDialog({ bem, onClose }: FixedAssetDialogProps) {
  const form = useForm({
    initial: assetFormOf(bem ?? BEM_PATRIMONIAL_DEFAULTS),
    check: (values) => ({ body: assetOf(values), errors: {} }),
  });
  const saving = useSave();
  const { Icon } = bemCategoria(form.values.categoria);

  function save() {
    if (!form.validate()) return;
    void saving.run({
      write: (once) =>
        bem
          ? form.sendChanges((changes) =>
              atualizarBemPatrimonial(bem.id, (stored) => ({ ...assetOf(assetFormOf(stored)), ...changes })),
            )
          : criarBemPatrimonial(once(form.body)),
      success: bem ? 'Bem atualizado com sucesso.' : 'Bem cadastrado com sucesso.',
      failure: (error) => toastApiError(toast.error, error, 'Erro ao salvar bem.'),
      refresh: [bensPatrimoniaisKey],
      onSaved: onClose,
    });
  }

  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<Icon />}
      title={bem ? 'Editar Bem Patrimonial' : 'Novo Bem Patrimonial'}
      subtitle="Veículo, imóvel, equipamento e outros"
      saveText={bem ? 'Salvar Alterações' : 'Cadastrar Bem'}
      loading={saving.isSaving}
      disabled={!form.values.nome.trim()}
      onSave={save}
      onClose={onClose}
    >
      <div ref={form.ref} className="grid gap-x-5 gap-y-4 sm:grid-cols-2">
        <Field label="Nome" className="col-span-full">
          <TextField placeholder="Ex: Caminhão Ford F-350" {...form.text('nome')} />
        </Field>
        <div className="col-span-full">
          <p className="mb-1.5 font-medium">Categoria</p>
          <PillFilter label="Categoria" className="flex-wrap" choices={categories} {...form.field('categoria')} />
        </div>
        <Field label="Valor de Aquisição">
          <MoneyField placeholder="0,00" {...form.field('aquisicao')} />
        </Field>
        <Field label="Valor Atual">
          <MoneyField placeholder="0,00" {...form.field('atual')} />
        </Field>
        <Field label="Data de Aquisição">
          <DateField {...form.field('data')} />
        </Field>
        <Field label="Status">
          <Select options={BEM_STATUS_STYLES} {...form.field('status')} />
        </Field>
        <Field label="Observações" className="col-span-full">
          <TextArea rows={2} placeholder="Placa, número de série, localização…" {...form.text('observacoes')} />
        </Field>
      </div>
    </FormModal>
  );
}

const BEM_PATRIMONIAL_DEFAULTS: BemPatrimonialPayload = {
  nome: '',
  categoria: 'outro',
  valor_aquisicao_centavos: 0,
  valor_atual_centavos: 0,
  data_aquisicao: null,
  status: 'ativo',
  observacoes: null,
};

const categories = BEM_CATEGORIAS.map(({ value, label, Icon }) => ({
  value,
  label,
  icon: <Icon className="size-4" />,
}));

interface AssetForm extends Pick<BemPatrimonial, 'nome' | 'categoria' | 'status'> {
  aquisicao: number | null;
  atual: number | null;
  data: string;
  observacoes: string;
}

function assetFormOf({ nome, categoria, status, ...bem }: BemPatrimonialPayload): AssetForm {
  return {
    nome,
    categoria,
    status,
    aquisicao: bem.valor_aquisicao_centavos || null,
    atual: bem.valor_atual_centavos || null,
    data: bem.data_aquisicao ?? '',
    observacoes: bem.observacoes ?? '',
  };
}

function assetOf({ aquisicao, atual, data, observacoes, ...named }: AssetForm): BemPatrimonialPayload {
  return {
    ...named,
    valor_aquisicao_centavos: aquisicao ?? 0,
    valor_atual_centavos: atual ?? 0,
    data_aquisicao: data || null,
    observacoes: observacoes || null,
  };
}
