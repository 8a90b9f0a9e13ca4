import { FileSignature } from 'lucide-react';
import { useMemo, useRef, useState } from 'react';
import { mayHaveBeenTaken, toastApiError } from '../../data/api-error.ts';
import { formatCentavos } from '../../data/money.ts';
import { useCaixaGuard } from '../../sale/register/use-caixa-guard.tsx';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useLatestRecord } from '../../shell/form/use-latest-record.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { TitledSection } from '../../shell/ui/titled-section.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { type DepositChange, depositChange, isContractDelivered, movesDeposit } from '../amount-rules.ts';
import type { Contrato, ContratoCliente } from '../contrato-record.ts';
import { atualizarContrato, criarContrato, obterContrato } from '../contratos.ts';
import type { ModeloContrato } from '../modelo-contrato-record.ts';
import { refreshContracts } from '../refresh-contracts.ts';
import { contractBody, contractProblem, contractType, isContractComplete } from './contract-body.ts';
import { contractFormOf, withNewItems } from './contract-form-values.ts';
import { ContractItems } from './contract-items.tsx';
import { ContractPayment } from './contract-payment.tsx';
import { ContractSummary } from './contract-summary.tsx';
import { demandFreePieces } from './free-pieces.ts';
import { useContractSources } from './use-contract-sources.ts';

interface ContractFormProps {
  isOpen: boolean;
  /** Also after a save. The form refreshes the lists itself. */
  onClose: () => void;
  /** Read anew for this opening; none for a new one. */
  contrato?: Contrato | null;
  /** Of a new contract, like the model. */
  clienteSelecionado?: ContratoCliente | null;
  modeloSelecionadoInicial?: ModeloContrato | null;
}

export function ContractForm({ isOpen, ...form }: ContractFormProps) {
  return isOpen && <OpenContractForm key={form.contrato?.id} {...form} />;
}

function OpenContractForm({
  contrato: opened = null,
  clienteSelecionado = null,
  modeloSelecionadoInicial = null,
  onClose,
}: Omit<ContractFormProps, 'isOpen'>) {
  const latest = useLatestRecord(opened, () => obterContrato(opened?.id ?? ''));
  const contrato = latest.record;
  const chosen = { contrato, cliente: clienteSelecionado, modelo: modeloSelecionadoInicial };
  const { sources, isRead, query } = useContractSources(chosen);
  const form = useForm({
    initial: useMemo(() => contractFormOf(contrato), [contrato]),
    followsRecord: true,
    mergeNews: withNewItems,
    check: (values) => ({ body: contractBody(values, sources), errors: {} }),
  });
  const saving = useSave();
  const { ensureCaixaAberto, checkingStatus, caixaGuardModal } = useCaixaGuard();
  const tipo = contractType(sources);
  const contratoId = contrato?.id ?? null;
  /** The server may have the contract, which then holds the pieces itself: whether they are free, only the server can say. */
  const isInDoubt = useRef(false);
  /** Chosen products that are still being looked up: saved now, the contract would lack them. */
  const [lookUps, setLookUps] = useState(0);
  /** Set while the user is asked about it. */
  const [newDeposit, setNewDeposit] = useState<DepositChange | null>(null);

  function save() {
    if (!form.validate()) return;
    const problem = contractProblem(form.values, tipo);
    if (problem) return toast.error(...problem);
    // After the delivery the server refuses another deposit: nobody may give money back for it before.
    const change = isContractDelivered(contrato) ? null : depositChange(form.body, contrato);
    if (change) setNewDeposit(change);
    else chargeAndWrite();
  }

  function chargeAndWrite() {
    void (movesDeposit(form.body, contrato) ? ensureCaixaAberto(write) : write());
  }

  function write() {
    const { body } = form;
    return saving.run({
      async write(once) {
        if (!isInDoubt.current) await demandFreePieces(body, contrato);
        try {
          if (!contratoId) return await criarContrato(once(body));
          return await latest.saveOver(body, (marked) => atualizarContrato(contratoId, marked));
        } catch (error) {
          isInDoubt.current ||= mayHaveBeenTaken(error);
          throw error;
        }
      },
      success: [contrato ? 'Contrato atualizado' : 'Contrato criado', 'Os dados do contrato foram salvos.'],
      failure: (error) => toastApiError(toast.error, error, 'Erro', 'Não foi possível salvar o contrato.'),
      refresh: refreshContracts,
      onSaved: onClose,
    });
  }

  return (
    <FormModal
      isOpen
      headerIcon={<FileSignature />}
      title={contrato ? 'Editar contrato' : 'Novo contrato'}
      subtitle="Preencha os dados essenciais do contrato."
      saveText={contrato ? 'Salvar contrato' : 'Criar contrato'}
      loading={saving.isSaving || checkingStatus}
      disabled={!isRead || lookUps > 0 || !isContractComplete(form.values, sources)}
      onSave={save}
      onClose={onClose}
    >
      <div ref={form.ref} className="space-y-7">
        <FailedReadNotice query={query}>Não foi possível carregar os dados do contrato.</FailedReadNotice>
        <TitledSection
          title="Resumo inicial"
          description="Confira empresa, cliente e modelo antes de preencher o restante."
        >
          <ContractSummary sources={sources} isRead={isRead} modelo={modeloSelecionadoInicial} />
        </TitledSection>
        <TitledSection title="Dados principais" description="Defina as datas principais do contrato.">
          <div className="grid gap-x-5 gap-y-4 sm:grid-cols-3">
            <Field label="Data do evento">
              <DateField {...form.field('data_inicio')} />
            </Field>
            <Field label="Data da devolução">
              <DateField {...form.field('data_fim')} />
            </Field>
            <Field label="Data de vencimento do contrato">
              <DateField {...form.field('data_vencimento')} />
            </Field>
          </div>
        </TitledSection>
        <ContractItems
          form={form}
          tipo={tipo}
          contratoId={contratoId}
          isBilled={Boolean(contrato?.venda_id)}
          onLookUp={(change) => setLookUps((count) => count + change)}
        />
        <section>
          <h3 className="mb-3 text-base font-semibold">Financeiro</h3>
          <ContractPayment tipo={tipo} form={form} methods={sources.methods} />
        </section>
        <TitledSection title="Observações" description="Use apenas se precisar registrar algo complementar.">
          <TextArea aria-label="Observações" {...form.text('observacoes')} />
          {tipo === 'locacao' && (
            <Checkbox
              className="mt-3"
              checked={form.values.incluirTermo}
              onCheckedChange={(incluirTermo) => form.change({ incluirTermo })}
            >
              <span>
                <span className="block font-medium">Incluir termo de responsabilidade</span>
                <span className="block text-ink-muted">
                  Quando marcado, a impressão gera o contrato e uma segunda folha com o termo de responsabilidade.
                </span>
              </span>
            </Checkbox>
          )}
        </TitledSection>
      </div>
      {newDeposit && (
        <ConfirmDialog
          title="A caução muda"
          description={depositQuestion(newDeposit)}
          confirmText="Salvar contrato"
          onConfirm={chargeAndWrite}
          onClose={() => setNewDeposit(null)}
        />
      )}
      {caixaGuardModal}
    </FormModal>
  );
}

function depositQuestion({ from, to, methods }: DepositChange): string {
  const [before, after] = [formatCentavos(from), formatCentavos(to)];
  if (methods)
    return `Devolva ${before} (${methods.from}) e receba ${after} (${methods.to}): é assim que o caixa conta.`;
  const difference = formatCentavos(Math.abs(to - from));
  const settling = to > from ? `Receba do cliente só a diferença de ${difference}` : `Devolva ao cliente ${difference}`;
  return `De ${before} para ${after}. ${settling}.`;
}
