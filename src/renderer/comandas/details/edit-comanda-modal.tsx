import { Pencil } from 'lucide-react';
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { CardCodeField } from '../camera/card-code-field.tsx';
import type { Comanda, ComandaEdicao } from '../comanda-record.ts';
import { atualizarComanda } from '../comandas.ts';
import { ComandaCustomerFields, ComandaStayFields } from '../opening/comanda-fields.tsx';
import { comandaFormBody } from '../opening/comanda-form.ts';
import { refreshComandas } from '../refresh-comandas.ts';
import { useMesaWording } from '../use-mesa-wording.ts';
import { filledComandaForm, replacesCard, withWholeCustomer } from './comanda-edit.ts';
import { comandaEditNews, OwnerActionDialog } from './owner-action-dialog.tsx';

/** Card, customer, stay and note of an open comanda. Mounted once per opening. */
export function EditComandaModal({ comanda, onClose }: { comanda: Comanda; onClose: () => void }) {
  const { isLodging } = useMesaWording();
  const form = useForm({
    initial: filledComandaForm(comanda),
    followsRecord: true,
    check: (values) => ({ body: comandaFormBody(values), errors: {} }),
    isQuick: true,
  });
  const [asksOwner, setAsksOwner] = useState(false);
  const saving = useSave();

  const send = (consent?: Pick<ComandaEdicao, 'senha_proprietario'>) =>
    form.sendChanges((changes) =>
      atualizarComanda(comanda.id, { ...withWholeCustomer(changes, form.body), ...consent }),
    );

  function save() {
    if (!form.validate()) return;
    if (replacesCard(comanda, form.body)) return setAsksOwner(true);
    void saving.run({
      write: () => send(),
      success: comandaEditNews.success,
      failure: (error) => toast.error('Erro', apiErrorMessage(error, comandaEditNews.failure)),
      refresh: refreshComandas,
      onSaved: onClose,
    });
  }

  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<Pencil />}
      title={`Editar Comanda #${comanda.numero}`}
      subtitle="Cartão, dados do cliente e observações"
      loading={saving.isSaving}
      onSave={save}
      onClose={onClose}
    >
      <div ref={form.ref} className="space-y-4">
        <Field label="Cartão" hint={cardHint(form.body.cartao_codigo, comanda)}>
          <CardCodeField data-focus {...form.field('cartao_codigo')} />
        </Field>
        <h3 className="pt-1 font-semibold">
          Cliente <span className="font-normal text-ink-muted">— se quiser identificar</span>
        </h3>
        <ComandaCustomerFields form={form} />
        {isLodging && <ComandaStayFields form={form} />}
        <Field label="Observações">
          <TextArea
            rows={3}
            maxLength={200}
            placeholder="Ex: Anotações importantes sobre este atendimento"
            {...form.text('observacoes')}
          />
        </Field>
      </div>
      {asksOwner && (
        <OwnerActionDialog
          action="changeCard"
          write={(senha_proprietario) => send({ senha_proprietario })}
          onDone={onClose}
          onClose={() => setAsksOwner(false)}
        />
      )}
    </FormModal>
  );
}

function cardHint(typed: string | null, { cartao_codigo_barras }: Comanda): string {
  if (typed) return 'Este cartão ficará vinculado à comanda.';
  if (cartao_codigo_barras) return 'Deixe em branco para desvincular o cartão atual.';
  return 'Comanda sem cartão. Bipe um cartão para vincular.';
}
