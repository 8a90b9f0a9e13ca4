/*
 * Edits one service order, new or stored, and saves it. The fields live in useForm, the lines in
 * useQuoteLines and a line still being typed in useManualLine, all starting from the same
 * ServiceOrderStart. On saving, the fields are checked, the manual line is settled, and both
 * results are joined into one body to create or update the order. After a successful save the page
 * goes back to the list.
 */
import type { ReactNode } from 'react';
import { useLocation } from 'wouter';
import { toastApiError } from '../../../data/api-error.ts';
import type { Empresa } from '../../../data/company/empresa-record.ts';
import { isTechnicalAssistanceSegment } from '../../../data/company/segment-wording.ts';
import { SaveButton } from '../../../shell/form/save-button.tsx';
import { useForm } from '../../../shell/form/use-form.ts';
import { useLatestRecord } from '../../../shell/form/use-latest-record.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { PageFooter } from '../../../shell/page/page-footer.tsx';
import { PageFrame } from '../../../shell/page/page-frame.tsx';
import { useWayBackTo } from '../../../shell/routing/use-may-open.ts';
import { useTypedWork } from '../../../shell/typed-work.ts';
import { Card } from '../../../shell/ui/card.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { TextArea } from '../../../shell/ui/fields/text-area.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { AparelhoForm } from '../../aparelho-form.tsx';
import { CustomerChoice } from '../../customer/customer-choice.tsx';
import { OrcamentoItemsEditor } from '../../lines/orcamento-items-editor.tsx';
import { useManualLine } from '../../lines/use-manual-line.ts';
import { atualizarOrdemServico, criarOrdemServico, ordensServicoKey } from '../../ordens-servico.ts';
import { isJobChanged, useQuoteLines } from '../../pricing/use-quote-lines.ts';
import { DeadlineField } from './deadline-field.tsx';
import { PriorityChoice } from './priority-choice.tsx';
import { editedFields, editedServiceOrder, newServiceOrder, type ServiceOrderStart } from './service-order-draft.ts';
import { readServiceOrderStart } from './service-order-start.ts';
import { StaffMember } from './staff-member.tsx';
import { VehicleSection } from './vehicle-section.tsx';

interface ServiceOrderFormProps {
  /**
   * Made by the page, which shows the same header while the order is loading.
   */
  header: ReactNode;
  /** Null for a new order. */
  editedId: string | null;
  /**
   * Should be complete on the first render: draft, lines and discount all start from it.
   */
  start: ServiceOrderStart;
  company: Empresa;
}

export function ServiceOrderForm({ header, editedId, start: opened, company: { segmento } }: ServiceOrderFormProps) {
  const [, navigate] = useLocation();
  const list = useWayBackTo('/ordens-servico');
  // The reader gives the order in the same shape as the opening, so either can serve as the start.
  // From here on the form works from latest.record and not from what it was opened with.
  const latest = useLatestRecord(opened, () => readServiceOrderStart(editedId));
  const start = latest.record;
  const form = useForm({
    initial: start.draft,
    followsRecord: true,
    // No field has a rule of its own, so errors is always empty and this only builds the body. A
    // missing customer is held back by the disabled save button instead.
    check: (draft) => ({ body: editedFields(draft, segmento), errors: {} }),
  });
  // Lines have their own state and are not part of form.values, so whatever looks at the whole
  // order, such as the check for changes below, needs both.
  const lines = useQuoteLines(start.lines);
  const manual = useManualLine(lines);
  // A manual line that was typed but not yet added isn't among the lines, so it has to count as
  // typed work separately.
  useTypedWork(isJobChanged(start, form.values, lines) || manual.isEntered);
  const saving = useSave();
  const { cliente, aparelho } = form.values;

  // The order matters: with && the manual line is settled only once the fields are valid. What
  // settle returns are the priced lines to send; when it returns nothing usable, the save stops
  // before any request.
  function saveServiceOrder() {
    const settled = form.validate() && manual.settle();
    if (!settled) return;
    // The promise is not awaited: the outcome is handled through the success, failure and onSaved
    // entries.
    void saving.run({
      // An edit sends the marked body that saveOver hands over, not the one built here. A new
      // order sends what once returns for its body. Both are built from form.body and the settled
      // lines, so neither path may read the draft directly.
      write: (once) =>
        editedId
          ? latest.saveOver(editedServiceOrder(form.body, settled), (marked) => atualizarOrdemServico(editedId, marked))
          : criarOrdemServico(once(newServiceOrder(form.body, settled))),
      success: ['Sucesso', 'Ordem de Serviço salva com sucesso!'],
      // The last text is the general message for a failed save; the form and what was typed in it
      // stay on the page.
      failure: (error) => toastApiError(toast.error, error, 'Erro', 'Erro ao salvar ordem de serviço.'),
      refresh: [ordensServicoKey],
      // Runs after a successful save only, and leads to the same list as the page's back button.
      onSaved: () => navigate(list),
      leavesPage: true,
    });
  }

  // Either the device form or the vehicle section is shown, by the same segment test that
  // editedFields uses for the device. The two must agree, or device details would be typed and not
  // sent. The save button needs a customer and a manual line that is empty or complete enough, as
  // manual.isEnough tells.
  return (
    <PageFrame
      header={header}
      footer={
        <PageFooter>
          <SaveButton
            loading={saving.isSaving}
            disabled={!cliente || !manual.isEnough}
            className="ml-auto max-md:h-12 max-md:flex-1 md:min-w-48"
            onSave={saveServiceOrder}
          >
            {editedId ? 'Atualizar OS' : 'Criar OS'}
          </SaveButton>
        </PageFooter>
      }
    >
      {/* What is typed during a save would be lost with the page. */}
      <div ref={form.ref} inert={saving.isSaving} className="flex flex-col gap-4">
        <Card className="grid gap-x-8 gap-y-5 max-md:p-4 lg:grid-cols-2">
          <CustomerChoice
            newCustomerHint="Novo cliente"
            cliente={cliente}
            onChange={(chosen) => form.change({ cliente: chosen })}
          />
          <StaffMember {...form.field('colaborador')} />
          <PriorityChoice {...form.field('prioridade')} />
          <DeadlineField {...form.field('prazo_entrega')} />
        </Card>
        {isTechnicalAssistanceSegment(segmento) ? (
          <Card className="max-md:p-4">
            <AparelhoForm value={aparelho} onChange={(changed) => form.change({ aparelho: changed })} />
          </Card>
        ) : (
          <VehicleSection form={form} />
        )}
        <OrcamentoItemsEditor lines={lines} manual={manual} />
        <Card className="grid gap-4 max-md:p-4 md:grid-cols-2">
          <Field label="Observações para o cliente">
            <TextArea rows={2} placeholder="Visível ao cliente..." {...form.text('observacoes')} />
          </Field>
          <Field label="Observações internas">
            <TextArea rows={2} placeholder="Apenas para a equipe..." {...form.text('observacoes_internas')} />
          </Field>
        </Card>
      </div>
    </PageFrame>
  );
}
