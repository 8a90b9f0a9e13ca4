import { Motorbike, PackagePlus } from 'lucide-react';
import type { ReactNode } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { Switch } from '../../shell/ui/fields/switch.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { toast } from '../../shell/ui/toast.ts';
import type { Combo } from '../combo-record.ts';
import { criarCombo, editarCombo } from '../combos.ts';
import { usePictureUpload } from '../form/pictures/use-picture-upload.ts';
import { checkCombo, comboFormOf } from './combo-form.ts';
import { ComboPicture } from './combo-picture.tsx';
import { refreshCombos } from './refresh-combos.ts';

interface ComboFormDialogProps {
  /** Absent for a new one. */
  combo?: Combo;
  /** In place of `onClose`: a new combo has no items yet. */
  onCreated: (combo: Combo) => void;
  onClose: () => void;
}

/** Mounted once per opening. */
export function ComboFormDialog({ combo, onCreated, onClose }: ComboFormDialogProps) {
  const form = useForm({ initial: comboFormOf(combo), check: checkCombo });
  const { values, errors, change } = form;
  const picture = usePictureUpload('combo', (url_imagem) => change({ url_imagem }));
  const saving = useSave();
  const texts = combo ? editingTexts : creatingTexts;

  function save() {
    if (picture.isUploading) return;
    if (!form.validate((message) => toast.error(form.body.nome ? 'Preço inválido' : 'Nome obrigatório', message)))
      return;
    void saving.run({
      write: (once) =>
        combo
          ? form.sendChanges((changes) => editarCombo(combo.id, changes))
          : criarCombo(once({ ...form.body, itens: [] })),
      success: texts.success,
      failure: (error) => toastApiError(toast.error, error, 'Erro', texts.failure),
      refresh: refreshCombos,
      onSaved: combo ? onClose : onCreated,
    });
  }

  return (
    <FormModal
      isOpen
      size="lg"
      headerIcon={<PackagePlus />}
      title={texts.title}
      subtitle={texts.subtitle}
      saveText={texts.save}
      loading={saving.isSaving}
      disabled={picture.isUploading}
      onSave={save}
      onClose={onClose}
    >
      <div ref={form.ref} className="grid gap-5 md:grid-cols-[1fr_13rem]">
        <div className="space-y-4">
          <div className="grid gap-4 sm:grid-cols-[1fr_9rem]">
            <Field label="Nome do combo" required error={errors.nome}>
              <TextField placeholder="Ex.: Combo Festa" {...form.text('nome')} />
            </Field>
            <Field label="Preço" error={errors.preco}>
              <MoneyField {...form.field('preco')} />
            </Field>
          </div>
          <Field label="Descrição">
            <TextArea rows={4} placeholder="Descreva rapidamente o combo" {...form.text('descricao')} />
          </Field>
          <div className="grid gap-2 sm:grid-cols-2">
            <Switch
              className={switchClasses}
              checked={values.ativo}
              onCheckedChange={(ativo) => change({ ativo, delivery: ativo && values.delivery })}
            >
              <SwitchWords hint="Visível no PDV">Ativo</SwitchWords>
            </Switch>
            <Switch
              className={switchClasses}
              checked={values.delivery}
              disabled={!values.ativo}
              onCheckedChange={(delivery) => change({ delivery })}
            >
              <SwitchWords hint={values.ativo ? 'Visível no cardápio' : 'Requer combo ativo'}>
                Delivery
                <Motorbike className="size-4" />
              </SwitchWords>
            </Switch>
          </div>
        </div>
        <ComboPicture url={values.url_imagem} picture={picture} onRemove={() => change({ url_imagem: null })} />
      </div>
    </FormModal>
  );
}

const creatingTexts = {
  title: 'Novo Combo',
  subtitle: 'Cadastre primeiro o combo e depois monte os itens.',
  save: 'Criar combo',
  success: ['Combo criado', 'O combo foi criado. Agora voce pode adicionar os produtos.'],
  failure: 'Não foi possível criar o combo.',
} as const;

const editingTexts = {
  title: 'Editar Combo',
  subtitle: 'Atualize os dados principais do combo.',
  save: 'Salvar alteracoes',
  success: ['Combo atualizado', 'As alteracoes do combo foram salvas.'],
  failure: 'Não foi possível atualizar o combo.',
} as const;

const switchClasses = 'rounded-card bg-canvas px-4 py-2';

function SwitchWords({ hint, children }: { hint: string; children: ReactNode }) {
  return (
    <span>
      <span className="flex items-center gap-1.5 font-medium">{children}</span>
      <span className="block text-xs text-ink-muted">{hint}</span>
    </span>
  );
}
