import { useState } from 'react';
import { useLocation } from 'wouter';
import { apiErrorMessage, toastApiError } from '../../data/api-error.ts';
import type { Once } from '../../shell/form/retry-ids.ts';
import type { useLatestRecord } from '../../shell/form/use-latest-record.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { useWayBackTo } from '../../shell/routing/use-may-open.ts';
import { toast } from '../../shell/ui/toast.ts';
import { pedidosKey, updatePedido } from '../board/pedidos.ts';
import { atualizarOrcamento, criarOrcamento, orcamentosKey } from '../orcamentos.ts';
import type { QuoteLines } from '../pricing/use-quote-lines.ts';
import { buildQuoteItems, type CostChangeItem, type CostChoices, changedCosts } from './quote-costs.ts';
import { type editedFields, newFields } from './quote-draft.ts';
import type { AskedQuote } from './quote-start.ts';

interface QuoteToSave {
  asked: AskedQuote;
  fields: ReturnType<typeof editedFields>;
  lines: QuoteLines;
  saveOver: ReturnType<typeof useLatestRecord>['saveOver'];
}

/** Saves the quote, after the question which costs to keep, and ties a new one to its pedido. */
export function useQuoteSave({ asked, fields, lines, saveOver }: QuoteToSave) {
  const [, navigate] = useLocation();
  const list = useWayBackTo('/orcamentos', '/pedidos');
  const saving = useSave();
  const isEdit = asked.source === 'editar';
  /** Once the quote is stored, every further try changes that one. */
  const [storedId, setStoredId] = useState(isEdit ? asked.id : null);
  const [costs, setCosts] = useState<CostChangeItem[]>([]);
  const { pedidoId } = asked;

  function finish() {
    if (saving.isSaving) return;
    const changed = isEdit ? changedCosts(lines.itens) : [];
    if (changed.length > 0) setCosts(changed);
    else save({});
  }

  function save(choices: CostChoices) {
    setCosts([]);
    void saving.run({
      async write(once) {
        const id = await store(once, choices);
        if (!isEdit && pedidoId) await link(pedidoId, id);
      },
      success: ['Sucesso!', isEdit ? 'Orçamento atualizado com sucesso.' : 'Orçamento criado com sucesso.'],
      failure: (error) =>
        error instanceof NotLinked
          ? toast.error('Orçamento salvo, mas não foi vinculado ao pedido.', error.message)
          : toastApiError(toast.error, error, 'Erro', 'Erro ao salvar orçamento. Tente novamente.'),
      refresh: [orcamentosKey, pedidosKey],
      onSaved: () => navigate(pedidoId ? '/pedidos' : list),
      leavesPage: true,
    });
  }

  async function store(once: Once, choices: CostChoices): Promise<string> {
    const pricing = {
      ...(pedidoId && { pedido_id: pedidoId }),
      desconto_geral_centavos: lines.totals.descontoGeral,
      itens: buildQuoteItems(lines.itens, choices),
    };
    if (storedId) {
      await saveOver({ ...fields, ...pricing }, (marked) => atualizarOrcamento(storedId, marked));
      return storedId;
    }
    const { id } = await criarOrcamento(once({ ...newFields(fields), ...pricing }));
    setStoredId(id);
    return id;
  }

  return {
    isSaving: saving.isSaving,
    finish,
    /** The lines whose product costs something else by now, while the user is asked about them. */
    changedCosts: costs,
    review: () => setCosts([]),
    save,
  };
}

async function link(pedidoId: string, orcamento_id: string): Promise<void> {
  try {
    await updatePedido(pedidoId, { orcamento_id, status: 'orcamento' });
  } catch (error) {
    throw new NotLinked(apiErrorMessage(error));
  }
}

/** Counts as refused: the quote itself was answered, and no second one can have come of it. */
class NotLinked extends Error {
  readonly response = { status: 409 };
}
