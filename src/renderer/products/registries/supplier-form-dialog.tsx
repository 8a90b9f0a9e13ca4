/*
 * Shows the modal in which a supplier is created or edited, depending on whether a `fornecedor` is
 * handed in. The exported component mounts the inner form while the dialog is open, and
 * `useRegistryForm` receives its values, checks and save calls. `trimmedTexts` is used at both
 * ends: it turns a stored supplier into the form's starting values, and the form's values into the
 * body to save. The keys of `SUPPLIER_FORM_DEFAULTS` therefore decide which fields take part.
 */
import { Truck } from 'lucide-react';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { asks, typedByHand } from '../../shell/keys/marks.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { type Fornecedor, type FornecedorPayload, SUPPLIER_FORM_DEFAULTS } from '../cadastros-record.ts';
import { criarFornecedor, editarFornecedor, fornecedoresQuery } from '../fornecedores.ts';
import { type RegistryDialogProps, unlessNamed, useRegistryForm } from './use-registry-form.ts';

interface SupplierFormDialogProps extends RegistryDialogProps<Fornecedor> {
  /**
   * Absent or null means a new supplier, which starts from the defaults.
   */
  fornecedor?: Fornecedor | null;
}

export function SupplierFormDialog(props: SupplierFormDialogProps) {
  // The form lives only while the dialog is open, so abandoned input is dropped on closing. The
  // key gives a different supplier its own form instead of the previous one's values.
  return props.isOpen && <SupplierForm key={props.fornecedor?.id} {...props} />;
}

function SupplierForm({ fornecedor, ...dialog }: SupplierFormDialogProps) {
  const { form, modal } = useRegistryForm(dialog, {
    id: fornecedor?.id,
    initial: trimmedTexts(fornecedor ?? SUPPLIER_FORM_DEFAULTS),
    // Only the name is checked. The e-mail, phone and CNPJ are sent as typed apart from the
    // trimming, and an optional field left blank goes out as '', not as null as in the location
    // form.
    check: (values) => ({
      body: trimmedTexts(values),
      errors: { nome: unlessNamed(values.nome, 'Nome do fornecedor é obrigatório.') },
    }),
    create: criarFornecedor,
    edit: editarFornecedor,
    listKey: fornecedoresQuery().queryKey,
    success: fornecedor
      ? ['Fornecedor atualizado', 'Os dados do fornecedor foram atualizados com sucesso.']
      : ['Fornecedor criado', 'O fornecedor foi cadastrado com sucesso.'],
    failure: { fallback: 'Não foi possível salvar o fornecedor. Tente novamente.' },
  });

  return (
    <FormModal
      {...modal}
      size="md"
      headerIcon={<Truck />}
      title={fornecedor ? 'Editar fornecedor' : 'Novo fornecedor'}
      subtitle={
        fornecedor ? 'Atualize os dados do fornecedor.' : 'Preencha os dados para cadastrar um novo fornecedor.'
      }
      saveText={fornecedor ? 'Salvar alterações' : 'Criar fornecedor'}
    >
      <div {...asks} ref={form.ref} className="grid gap-x-5 gap-y-4 sm:grid-cols-2">
        <Field label="Nome do fornecedor" required error={form.errors.nome} className="sm:col-span-2">
          <TextField {...typedByHand} placeholder="Ex: Distribuidora Central" maxLength={100} {...form.text('nome')} />
        </Field>
        <Field label="E-mail">
          <TextField
            inputMode="email"
            placeholder="fornecedor@exemplo.com.br"
            maxLength={100}
            {...form.text('email')}
          />
        </Field>
        <Field label="Telefone">
          <TextField inputMode="tel" placeholder="(00) 00000-0000" maxLength={20} {...form.text('telefone')} />
        </Field>
        <Field label="CNPJ">
          <TextField placeholder="00.000.000/0000-00" maxLength={18} {...form.text('cnpj')} />
        </Field>
        <Field label="Vendedor">
          <TextField placeholder="Nome do contato" maxLength={100} {...form.text('vendedor')} />
        </Field>
        <Field label="Endereço" className="sm:col-span-2">
          <TextField placeholder="Rua, número, bairro, cidade" maxLength={200} {...form.text('endereco')} />
        </Field>
        <Field label="Observações" className="sm:col-span-2">
          <TextArea
            rows={4}
            placeholder="Informações adicionais sobre o fornecedor"
            maxLength={500}
            {...form.text('observacoes')}
          />
        </Field>
      </div>
    </FormModal>
  );
}

/** The seven texts alone. A stored supplier may lack some. */
function trimmedTexts(fornecedor: FornecedorPayload): FornecedorPayload {
  // The names come from the defaults and not from the argument, so extra properties of a stored
  // record, such as its id, stay out of the body. A field added to the form must be added to the
  // defaults too, or its text is not saved. The cast is needed because `Object.keys` is typed as
  // plain strings.
  const names = Object.keys(SUPPLIER_FORM_DEFAULTS) as (keyof FornecedorPayload)[];
  // `?? ''` has to come before `String`, which would turn a missing value into the word 'null' or
  // 'undefined'. A record with nome ' Central ' and telefone null gives 'Central' and ''.
  return Object.fromEntries(names.map((name) => [name, String(fornecedor[name] ?? '').trim()])) as FornecedorPayload;
}
