/*
 * Loads one contract by its id and shows it in a modal: customer, dates, amounts, items, notes and
 * the contract's text. Until the contract is there, a spinner takes the place of the facts and the
 * buttons for printing and editing are absent; if it can't be loaded, the dialog reports that and
 * closes itself. Editing and printing are left to the caller, who gets the loaded contract. The
 * eye button of a sale sets `vendaId` here, which opens that sale's details from within the same
 * dialog.
 */
import { useQuery } from '@tanstack/react-query';
import { FileSignature, LoaderCircle, Pencil } from 'lucide-react';
import { type ReactNode, useEffect, useState } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { formatCentavos } from '../../data/money.ts';
import { writtenPhone } from '../../data/written-phone.ts';
import { formatCustomerAddress } from '../../printing/customer-address.ts';
import { SaleDetailsById } from '../../sales/details/sale-details-by-id.tsx';
import { useActionFeedback } from '../../shell/action-feedback.ts';
import { ActionFeedbackIcon } from '../../shell/action-feedback-icon.tsx';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { Fact, FactList } from '../../shell/ui/fact-list.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { formatReferenceDateBr } from '../../staff/payment-dates.ts';
import { contractStatusColor, contractStatusLabel } from '../contract-status.ts';
import { type Contrato, type ContratoItem, contractCustomerSnapshot } from '../contrato-record.ts';
import { contratoQuery } from '../contratos.ts';
import { ContractAmounts } from './contract-amounts.tsx';

interface ContractDetailsDialogProps {
  id: string;
  onEditar: (contrato: Contrato) => void;
  /** Answers whether it was printed. */
  onImprimir: (contrato: Contrato) => Promise<boolean>;
  onClose: () => void;
}

/** One contract as it stands, and the sales that it has made. Open while it is mounted. */
export function ContractDetailsDialog({ id, onEditar, onImprimir, onClose }: ContractDetailsDialogProps) {
  // `isLoadingError` is true only when the first load has failed. If a later refetch fails, the
  // contract already loaded stays on screen.
  const { data: contrato, isLoadingError, error } = useQuery(contratoQuery(id));
  // The sale whose details are open, or null. Closing them only clears this, and the contract
  // stays open.
  const [vendaId, setVendaId] = useState<string | null>(null);

  // Message and closing wait for an effect, since both change state outside this component and
  // mustn't happen while it renders. Only `isLoadingError` is a dependency: a new `onClose` from a
  // rerendering parent would otherwise report the same failure twice.
  useEffect(() => {
    if (!isLoadingError) return;
    toastApiError(toast.error, error, 'Erro', 'Não foi possível carregar os detalhes do contrato.');
    onClose();
  }, [isLoadingError]);

  return (
    <FormModal
      isOpen
      headerIcon={<FileSignature />}
      title={contrato ? `Contrato ${contrato.numero_contrato}` : 'Detalhes do contrato'}
      subtitle={contrato?.cliente?.nome || contrato?.cliente_id || 'Visualização do contrato'}
      hideSaveButton
      cancelText="Fechar"
      secondaryActions={
        contrato && (
          <>
            <PrintButton print={() => onImprimir(contrato)} />
            <Button icon={<Pencil />} onClick={() => onEditar(contrato)}>
              Editar
            </Button>
          </>
        )
      }
      onClose={onClose}
    >
      {contrato ? (
        <ContractFacts contrato={contrato} onVerVenda={setVendaId} />
      ) : (
        <EmptyState icon={<LoaderCircle className="animate-spin" />} title="Carregando detalhes do contrato..." />
      )}
      {vendaId && <SaleDetailsById saleId={vendaId} onClose={() => setVendaId(null)} />}
    </FormModal>
  );
}

/**
 * Printing goes through `runWithFeedback`, whose state picks the icon and decides whether a click
 * counts: in any state but 'idle' it does nothing. `print` resolves to a boolean, so a print that
 * didn't happen can be told from one that did without an exception.
 */
function PrintButton({ print }: { print: () => Promise<boolean> }) {
  const { state, isLoading, runWithFeedback } = useActionFeedback();
  return (
    <Button
      icon={<ActionFeedbackIcon state={state} />}
      busy={isLoading && 'Imprimindo...'}
      // A quick printer has finished before the second click of a double one.
      onClick={() => state === 'idle' && runWithFeedback(print)}
    >
      Imprimir
    </Button>
  );
}

function ContractFacts({ contrato, onVerVenda }: { contrato: Contrato; onVerVenda: (vendaId: string) => void }) {
  const { tipo, status, data_inicio, data_fim, data_vencimento, itens, observacoes, texto_snapshot } = contrato;
  // The customer as kept in the contract, which may be null. That is why each fact reads through
  // `?.` and has a text to fall back on; CPF and phone are checked first, so that the formatters
  // are called only with a value.
  const cliente = contractCustomerSnapshot(contrato.cliente);
  // Customer and contract data share the left column with the amounts beside them; the wider
  // sections span both columns. Notes and contract text are left out when empty, while an empty
  // item list says so. Both texts keep their line breaks through `whitespace-pre-wrap`. An item
  // without an id takes its position as key, which holds as long as the list isn't reordered or
  // edited here.
  return (
    <div className="grid gap-6 md:grid-cols-2">
      <div className="space-y-6">
        <Section title="Cliente">
          <FactList className="wrap-anywhere [&_dt]:shrink-0">
            <Fact label="Nome:">{cliente?.nome || NOT_GIVEN}</Fact>
            <Fact label="CPF:">{cliente?.cpf ? formatCpfCnpj(cliente.cpf) : NOT_GIVEN}</Fact>
            <Fact label="Telefone:">{cliente?.telefone ? writtenPhone(cliente.telefone) : NOT_GIVEN}</Fact>
            <Fact label="Endereço:">{formatCustomerAddress(cliente) || NOT_GIVEN}</Fact>
          </FactList>
        </Section>
        <Section title="Dados do contrato">
          <FactList>
            <Fact label="Tipo:">{tipo || '—'}</Fact>
            <Fact label="Status:">
              <Badge tone={contractStatusColor(status)}>{contractStatusLabel(status)}</Badge>
            </Fact>
            <Fact label="Início:">{formatReferenceDateBr(data_inicio)}</Fact>
            <Fact label="Fim:">{formatReferenceDateBr(data_fim)}</Fact>
            <Fact label="Vencimento:">{formatReferenceDateBr(data_vencimento)}</Fact>
          </FactList>
        </Section>
      </div>
      <Section title="Resumo financeiro">
        <ContractAmounts contrato={contrato} onVerVenda={onVerVenda} />
      </Section>
      <Section title="Itens do contrato" className="md:col-span-2">
        {itens.length === 0 ? (
          <p className="text-ink-muted">Nenhum item vinculado a este contrato.</p>
        ) : (
          <ul className="grid gap-3 sm:grid-cols-2">
            {itens.map((item, index) => (
              <ItemFacts key={item.id ?? index} item={item} />
            ))}
          </ul>
        )}
      </Section>
      {observacoes && (
        <Section title="Observações" className="md:col-span-2">
          <p className="rounded-card bg-canvas px-4 py-3 wrap-anywhere whitespace-pre-wrap">{observacoes}</p>
        </Section>
      )}
      {texto_snapshot && (
        <Section title="Texto do contrato" className="md:col-span-2">
          <section
            aria-label="Texto do contrato"
            // biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard scrolls it.
            tabIndex={0}
            className="max-h-70 overflow-y-auto rounded-card bg-canvas px-4 py-3 wrap-anywhere whitespace-pre-wrap"
          >
            {texto_snapshot}
          </section>
        </Section>
      )}
    </div>
  );
}

/**
 * May stand below its use, because it is read only when `ContractFacts` renders, and by then the
 * module has run to its end.
 */
const NOT_GIVEN = 'Não informado';

/**
 * `className` is for the place in the grid: a section without it takes one column, and
 * `md:col-span-2` makes it span both.
 */
function Section({ title, className, children }: { title: string; className?: string; children: ReactNode }) {
  return (
    <section className={className}>
      <h3 className="mb-2 text-base font-semibold">{title}</h3>
      {children}
    </section>
  );
}

function ItemFacts({ item }: { item: ContratoItem }) {
  const { valor_unitario_centavos: unit, valor_total_centavos: total } = item;
  // Pairs of label and value, in the order shown. A price of zero turns into false, and a value
  // that is false, null or an empty text takes its label away with it. An item with a unit price
  // of 7500 and a total of 0 shows "Valor unitário: R$ 75,00" and no "Total:".
  const facts = [
    ['Quantidade:', item.quantidade],
    ['Valor unitário:', unit > 0 && formatCentavos(unit)],
    ['Total:', total > 0 && formatCentavos(total)],
    ['Cor:', item.cor],
    ['Tamanho:', item.tamanho],
    ['Observações:', item.observacoes],
  ] as const;
  // The product's name comes first, then the free description, then the bare word "Item", so the
  // card has a heading in any case. `||` passes over empty texts as well as missing ones.
  return (
    <li className="rounded-card bg-canvas px-4 py-3">
      <p className="font-medium wrap-anywhere">{item.produto_nome || item.descricao || 'Item'}</p>
      <dl className="mt-1 flex flex-wrap gap-x-4 gap-y-0.5">
        {facts.map(
          ([label, value]) =>
            value && (
              <div key={label} className="flex gap-1">
                <dt className="text-ink-muted">{label}</dt>
                <dd className="min-w-0 wrap-anywhere">{value}</dd>
              </div>
            ),
        )}
      </dl>
    </li>
  );
}
