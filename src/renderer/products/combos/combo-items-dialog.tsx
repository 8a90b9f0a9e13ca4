import { Package, PackagePlus, Plus, Trash2 } from 'lucide-react';
import { type ReactNode, useRef, useState } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import { formatCentavos, formatCurrency } from '../../data/money.ts';
import { ProductPickerDialog } from '../../sale/picker/product-picker-dialog.tsx';
import { useScansForPicker } from '../../sale/picker/use-scans-for-picker.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { refusesIncompleteEntry } from '../../shell/form/incomplete-entries.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { useTypedWork } from '../../shell/typed-work.ts';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { inkTone, type Tone } from '../../shell/ui/tone.ts';
import type { Combo } from '../combo-record.ts';
import { editarItensCombo } from '../combos.ts';
import {
  type ComboLine,
  comboBalance,
  itensOf,
  linesOf,
  subtotalCentavos,
  withLineChanges,
  withProduct,
} from './combo-lines.ts';
import { refreshCombos } from './refresh-combos.ts';
import { Thumbnail } from './thumbnail.tsx';

/** Which products a combo holds, and what they would cost one by one. Mounted once per opening. */
export function ComboItemsDialog({ combo, onClose }: { combo: Combo; onClose: () => void }) {
  const [stored] = useState(() => linesOf(combo));
  const [lines, setLines] = useState(stored);
  const [isPicking, setPicking] = useState(false);
  const addButton = useScansForPicker();
  const fields = useRef<HTMLDivElement>(null);
  const saving = useSave();
  useTypedWork(lines !== stored, fields);

  function save() {
    if (refusesIncompleteEntry(fields.current)) return;
    void saving.run({
      write: () => editarItensCombo(combo.id, (now) => itensOf(withLineChanges(linesOf(now), stored, lines))),
      success: ['Itens atualizados', 'A composição do combo foi salva com sucesso.'],
      failure: (error) => toastApiError(toast.error, error, 'Erro', 'Não foi possível salvar os itens do combo.'),
      refresh: refreshCombos,
      onSaved: onClose,
    });
  }

  return (
    <FormModal
      isOpen
      size="lg"
      headerIcon={<PackagePlus />}
      title="Itens do combo"
      subtitle={combo.nome}
      saveText="Salvar itens"
      loading={saving.isSaving}
      onSave={save}
      onClose={onClose}
    >
      <div ref={fields} data-entered={lines !== stored || undefined} className="space-y-4">
        <div className="flex flex-wrap items-center justify-between gap-3">
          <div>
            <h3 className="font-semibold">Produtos do combo</h3>
            <p className="text-ink-muted">Adicione os produtos e ajuste as quantidades.</p>
          </div>
          <Button ref={addButton} icon={<Plus />} className="max-sm:w-full" onClick={() => setPicking(true)}>
            Adicionar produto
          </Button>
        </div>
        <Lines lines={lines} onChange={setLines} />
        <Balance lines={lines} preco={combo.preco} />
      </div>
      <ProductPickerDialog
        isOpen={isPicking}
        onOpenChange={setPicking}
        skipWeighing
        skipConfirmation
        onProductSelect={(product, quantity) => setLines((before) => withProduct(before, product, quantity))}
      />
    </FormModal>
  );
}

function Lines({ lines, onChange }: { lines: ComboLine[]; onChange: (lines: ComboLine[]) => void }) {
  if (lines.length === 0) {
    return (
      <EmptyState
        icon={<PackagePlus />}
        title="Nenhum produto no combo"
        description="Use a busca para adicionar os primeiros itens."
      />
    );
  }
  return (
    <div>
      <div className={classes(columnClasses, 'h-9 rounded-control bg-sunken text-xs text-ink-muted max-md:hidden')}>
        <span>Produto</span>
        <span className="text-right">Preco</span>
        <span className="text-right">Qtd.</span>
        <span className="text-right">Subtotal</span>
        <span className="text-center">Acao</span>
      </div>
      <ul className="divide-y divide-line">
        {lines.map((line) => (
          <Line
            key={line.produto_id}
            line={line}
            onQuantity={(quantidade) => onChange(lines.map((one) => (one === line ? { ...line, quantidade } : one)))}
            onRemove={() => onChange(lines.filter((one) => one !== line))}
          />
        ))}
      </ul>
    </div>
  );
}

const columnClasses =
  'grid grid-cols-[1fr_5rem_1fr_2.5rem] items-center gap-x-3 md:grid-cols-[1fr_6rem_5rem_6.5rem_2.5rem] md:px-3';

interface LineProps {
  line: ComboLine;
  onQuantity: (typed: string) => void;
  onRemove: () => void;
}

function Line({ line, onQuantity, onRemove }: LineProps) {
  const name = line.produto_nome || 'Produto sem nome';
  return (
    <li className={classes(columnClasses, 'gap-y-1 py-2')}>
      <div className="flex min-w-0 items-center gap-3 max-md:col-span-full">
        <Thumbnail url={line.url_imagem} icon={Package} />
        <div className="min-w-0">
          <p className="truncate font-medium" title={name}>
            {name}
          </p>
          <p className="truncate text-xs text-ink-muted">{line.codigo_barras || 'Sem codigo de barras'}</p>
        </div>
      </div>
      <Labelled label="Preco">{formatCurrency(line.produto_preco)}</Labelled>
      <Labelled label="Qtd.">
        <TextField
          aria-label={`Qtd. de ${name}`}
          inputMode="decimal"
          placeholder="1"
          className="text-right"
          value={line.quantidade}
          onChange={({ target }) => onQuantity(target.value)}
        />
      </Labelled>
      <Labelled label="Subtotal">
        <span className="font-semibold">{formatCentavos(subtotalCentavos(line))}</span>
      </Labelled>
      <IconButton label={`Remover ${name}`} className="self-end" onClick={onRemove}>
        <Trash2 />
      </IconButton>
    </li>
  );
}

/** Phones have no head row, so each value carries its label. */
function Labelled({ label, children }: { label: string; children: ReactNode }) {
  return (
    <div className="money md:text-right">
      <p className="text-xs text-ink-muted md:hidden">{label}</p>
      <div className="min-h-10 content-center">{children}</div>
    </div>
  );
}

function Balance({ lines, preco }: { lines: ComboLine[]; preco: number }) {
  const { total, discount } = comboBalance(lines, preco);
  const [verdict, tone] = verdictOn(discount);
  return (
    <dl className="grid grid-cols-[1fr_auto] items-baseline gap-x-3 gap-y-1 rounded-card bg-canvas px-4 py-3 [&>dd]:text-right">
      <dt className="text-ink-muted">Total dos produtos</dt>
      <dd className="money">{formatCentavos(total)}</dd>
      <dt className="text-ink-muted">Preco do combo</dt>
      <dd className="money">{formatCurrency(preco)}</dd>
      <dt className={classes('font-medium', inkTone[tone])}>{verdict}</dt>
      <dd className={classes('money text-lg font-semibold', inkTone[tone])}>{formatCentavos(Math.abs(discount))}</dd>
    </dl>
  );
}

function verdictOn(discount: number): [string, Tone] {
  if (discount === 0) return ['Sem diferença', 'neutral'];
  return discount < 0 ? ['Você está lucrando', 'success'] : ['Você está concedendo desconto', 'warning'];
}
