import { Tag } from 'lucide-react';
import { useState } from 'react';
import { buscarEmpresaAtual } from '../../data/company/empresa.ts';
import { formatCurrency } from '../../data/money.ts';
import { withFailureToast } from '../../printing/print-failure-toast.ts';
import type { PrintResult } from '../../printing/print-result.ts';
import type { Produto } from '../../products/produto-record.ts';
import { useActionFeedback } from '../../shell/action-feedback.ts';
import { ActionFeedbackIcon } from '../../shell/action-feedback-icon.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { CountList, type Counts } from '../count-list.tsx';
import { LabelPreview } from './label-preview.tsx';
import { LABEL_SIZES, type LabelSize, labelSizeOf } from './label-sizes.ts';
import { labelPrice } from './label-templates.ts';
import { printLabels } from './print-labels.ts';

interface LabelChoicesProps {
  produtos: readonly Produto[];
  typedCounts: Counts;
  onCountChange: (produtoId: string, count: number) => void;
  onClose: () => void;
}

/** The open label dialog: which size, how many, and the order to print. */
export function LabelChoices({ produtos, typedCounts, onCountChange, onClose }: LabelChoicesProps) {
  const [sizeId, setSizeId] = useStoredText('etiqueta_tamanho_padrao', '105x30');
  const [days, setDays] = useStoredText('etiqueta_roupa_dias_troca', '10');
  const feedback = useActionFeedback();
  const tamanho = labelSizeOf(sizeId);
  const isClothing = tamanho.modelo === 'roupa';
  const single = produtos.length === 1 ? produtos[0] : undefined;
  const counts: Counts = { ...firstCounts(produtos), ...typedCounts };
  const total = produtos.reduce((sum, { id }) => sum + (counts[id] ?? 1), 0);

  async function sendBatch(): Promise<PrintResult> {
    const labels = produtos.flatMap((produto) => Array<Produto>(counts[produto.id] ?? 1).fill(produto));
    const clothing = isClothing && { diasTroca: Math.max(0, Number(days)), empresaNome: await nameOnTags() };
    return printLabels({ produtos: labels, tamanho, ...clothing });
  }

  async function print() {
    return (await withFailureToast('A etiqueta não foi impressa', sendBatch, describeFailure)).ok;
  }

  return (
    <Dialog open onOpenChange={onClose}>
      <DialogHeader icon={<Tag />} title={single ? 'Etiqueta do Produto' : `Imprimir Etiquetas (${total})`} />
      <DialogBody className="space-y-4">
        <Field label="Tamanho da Etiqueta" hint={chosenSizeText(tamanho)}>
          <Select placeholder="Selecione o tamanho" options={sizes} value={tamanho.id} onValueChange={setSizeId} />
        </Field>
        {isClothing && (
          <Field label="Dias para troca" hint={EXCHANGE_HINT}>
            <TextField
              type="number"
              min={0}
              step={1}
              placeholder="Ex: 10"
              value={days}
              onChange={({ target }) => setDays(target.value)}
            />
          </Field>
        )}
        {single && !isClothing && <LabelPreview produto={single} tamanho={tamanho} />}
        <CountList
          headers={[single ? 'Produto' : 'Produtos selecionados', 'Qtd. de etiquetas']}
          produtos={produtos}
          priceText={priceText}
          counts={counts}
          onCountChange={onCountChange}
        />
      </DialogBody>
      <DialogFooter>
        <Button onClick={onClose}>Fechar</Button>
        <Button
          variant="primary"
          className="sm:min-w-52"
          icon={<ActionFeedbackIcon state={feedback.state} />}
          busy={feedback.isLoading && 'Imprimindo...'}
          onClick={() => feedback.runWithFeedback(print)}
        >
          {feedback.isSuccess ? 'Impresso' : `Imprimir ${total} Etiqueta(s)`}
        </Button>
      </DialogFooter>
    </Dialog>
  );
}

/** In a selection, each piece in stock gets its label. */
function firstCounts(produtos: readonly Produto[]): Counts {
  if (produtos.length === 1) return {};
  return Object.fromEntries(produtos.map(({ id, estoque }) => [id, Math.max(1, Math.round(estoque) || 1)]));
}

function priceText(produto: Produto): string {
  const { prefix, reais } = labelPrice(produto);
  return prefix + formatCurrency(reais);
}

/** A choice that this machine remembers. */
function useStoredText(key: string, fallback: string) {
  const [text, setText] = useState(() => localStorage.getItem(key) ?? fallback);
  function store(next: string) {
    setText(next);
    localStorage.setItem(key, next);
  }
  return [text, store] as const;
}

async function nameOnTags(): Promise<string> {
  const company = await buscarEmpresaAtual().catch(() => null);
  return company?.nome_fantasia || company?.nome || 'TOLVARIN';
}

function describeFailure({ error }: PrintResult): string {
  return `${error || 'A impressora não respondeu.'} Confira a impressora de Etiqueta em Configurações → Impressão.`;
}

const measures = ({ largura, altura }: LabelSize) => `${largura}mm × ${altura}mm`;

const sizes = LABEL_SIZES.map((size) => ({ value: size.id, label: `${size.nome} — ${measures(size)}` }));

function chosenSizeText(size: LabelSize): string {
  const columns = size.colunas > 1 ? ` · ${size.colunas} coluna(s) por linha` : '';
  return `Tamanho selecionado: ${measures(size)}${columns}`;
}

const EXCHANGE_HINT =
  'Exibido na etiqueta como "TROCA SOMENTE COM ESTA ETIQUETA - N DIAS". Deixe em branco pra não mostrar. Fica salvo pra próxima impressão.';
