import { ChevronDown, Trash2 } from 'lucide-react';
import { useEffect, useRef, useState } from 'react';
import { formatCentavos } from '../../data/money.ts';
import { topDialog } from '../../shell/keys/open-dialogs.ts';
import { afterPicture } from '../../shell/ui/after-picture.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import type { ContratoItem } from '../contrato-record.ts';

interface ContractItemRowProps {
  item: ContratoItem;
  /** From 0. */
  index: number;
  /** Its fields are open. */
  expandido: boolean;
  /** Its quantity takes the focus. */
  isJustChosen: boolean;
  /** It was billed: its texts alone can still change. */
  isFixed: boolean;
  onToggle: () => void;
  onAtualizar: (changes: Partial<ContratoItem>) => void;
  onRemover: () => void;
}

export function ContractItemRow({
  item,
  index,
  expandido,
  isJustChosen,
  isFixed,
  onToggle,
  onAtualizar,
  onRemover,
}: ContractItemRowProps) {
  const { produto_id, produto_nome, descricao, cor, tamanho } = item;
  const title = produto_nome || descricao || `Item ${index + 1}`;
  return (
    <li aria-label={title} className="rounded-card bg-canvas">
      <div className="flex items-center gap-1 pr-2">
        <button
          type="button"
          aria-expanded={expandido}
          onClick={onToggle}
          className="flex min-h-14 min-w-0 flex-1 items-center gap-3 rounded-card px-4 py-2 text-left"
        >
          <span className="min-w-0 flex-1">
            <span className="flex flex-wrap items-center gap-x-2 gap-y-1">
              <span className="font-medium wrap-anywhere">{title}</span>
              {!produto_id && <Badge tone="accent">Adicional</Badge>}
              {cor && <Badge>{cor}</Badge>}
              {tamanho && <Badge>{tamanho}</Badge>}
            </span>
            <span className="block truncate text-ink-muted">{factsOf(item)}</span>
          </span>
          <ChevronDown
            className={classes('size-5 shrink-0 text-ink-muted transition-transform', expandido && 'rotate-180')}
          />
        </button>
        {!isFixed && (
          <IconButton label={`Remover ${title}`} onClick={onRemover}>
            <Trash2 />
          </IconButton>
        )}
      </div>
      {expandido && <Editor item={item} isJustChosen={isJustChosen} isFixed={isFixed} onAtualizar={onAtualizar} />}
    </li>
  );
}

function factsOf(item: ContratoItem): string {
  const { produto_id, quantidade, valor_unitario_centavos: unit, valor_total_centavos: total, observacoes } = item;
  return [
    `${quantidade} ${quantidade === 1 ? 'unidade' : 'unidades'}`,
    !produto_id && unit > 0 && `${formatCentavos(unit)} un.`,
    !produto_id && total > 0 && `Total ${formatCentavos(total)}`,
    observacoes || 'Sem observações',
  ]
    .filter(Boolean)
    .join(' - ');
}

type EditorProps = Pick<ContractItemRowProps, 'item' | 'isJustChosen' | 'isFixed' | 'onAtualizar'>;

function Editor({ item, isJustChosen, isFixed, onAtualizar }: EditorProps) {
  const { produto_id, quantidade, valor_unitario_centavos } = item;
  return (
    <div className="grid gap-x-5 gap-y-4 px-4 pt-1 pb-4 sm:grid-cols-2">
      {!produto_id && (
        <>
          <Field label="Descrição">
            <TextField
              autoFocus={!item.descricao}
              placeholder="Ex.: Taxa extra, acessório avulso..."
              value={item.descricao}
              onChange={({ target }) => onAtualizar({ descricao: target.value })}
            />
          </Field>
          <Field label="Valor unitário">
            <MoneyField
              disabled={isFixed}
              value={valor_unitario_centavos}
              onValueChange={(centavos) =>
                onAtualizar({
                  valor_unitario_centavos: centavos ?? 0,
                  valor_total_centavos: (centavos ?? 0) * quantidade,
                })
              }
            />
          </Field>
        </>
      )}
      <Field label="Quantidade">
        <QuantityField item={item} isJustChosen={isJustChosen} isFixed={isFixed} onAtualizar={onAtualizar} />
      </Field>
      <Field label="Observações">
        <TextField
          placeholder="Ex.: ajuste, estado da peça, detalhe importante..."
          value={item.observacoes ?? ''}
          onChange={({ target }) => onAtualizar({ observacoes: target.value })}
        />
      </Field>
    </div>
  );
}

/** Whole units, at least one. Only while it is being typed may the field be empty. */
function QuantityField({ item, isJustChosen, isFixed, onAtualizar }: EditorProps) {
  const [typed, setTyped] = useState<string | null>(null);
  const field = useRef<HTMLInputElement>(null);

  // The product's dialog gives the focus back to its button as it goes, and may be open again for the next product.
  useEffect(() => {
    if (!isJustChosen) return;
    return afterPicture(() => topDialog()?.contains(field.current) && field.current?.focus());
  }, []);

  function accept(digits: string) {
    const quantidade = Math.max(Number(digits), 1);
    const { produto_id, valor_unitario_centavos, valor_total_centavos } = item;
    const total = produto_id ? Math.max(valor_total_centavos, 0) : valor_unitario_centavos * quantidade;
    onAtualizar({ quantidade, valor_total_centavos: total });
  }

  return (
    <TextField
      ref={field}
      disabled={isFixed}
      inputMode="numeric"
      placeholder="1"
      maxLength={5}
      value={typed ?? item.quantidade}
      onChange={({ target }) => {
        const digits = target.value.replace(/\D/g, '');
        setTyped(digits);
        if (digits) accept(digits);
      }}
      onBlur={() => {
        if (typed === '') accept('1');
        setTyped(null);
      }}
    />
  );
}
