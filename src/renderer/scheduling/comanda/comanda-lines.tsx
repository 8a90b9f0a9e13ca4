import { ClipboardList, Trash } from 'lucide-react';
import { type KeyboardEvent, type SyntheticEvent, useState } from 'react';
import { toCentavos } from '../../data/money.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { ListStates } from '../../shell/page/list-states.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { LoadingRows } from '../../shell/ui/tables/loading-rows.tsx';
import { Cell, HeadCell, Table, TableHead, TableRow } from '../../shell/ui/tables/table.tsx';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import type { AgendamentoItem } from '../agendamento-item-record.ts';
import { lineQuantity } from './billing-rules.ts';
import type { useComandaLines } from './use-comanda-lines.ts';

type Lines = ReturnType<typeof useComandaLines>;

/**
 * What stands on a comanda. Amounts are saved by Enter, and as their fields are left; one that was only clicked into isn't, as
 * another device may have changed it meanwhile.
 */
export function ComandaLines({ lines, isFixed }: { lines: Lines; isFixed: boolean }) {
  const isNarrow = useMobileViewport();
  const rows = lines.query.data?.data;
  return (
    <ListStates
      rows={rows?.length === 0 && lines.isChanging ? undefined : rows}
      query={lines.query}
      skeleton={<LoadingRows rows={2} />}
      empty={<EmptyState icon={<ClipboardList />} title="Nenhum item na comanda." />}
    >
      {(items) => {
        const shown = items.map((item) => ({ item, lines, isFixed }));
        return isNarrow ? (
          <ul className="space-y-3">
            {shown.map((row) => (
              <LineCard key={row.item.id} {...row} />
            ))}
          </ul>
        ) : (
          <Table>
            <TableHead>
              <HeadCell>Descrição</HeadCell>
              <HeadCell>Colaborador</HeadCell>
              <HeadCell className="w-28">Quantidade</HeadCell>
              <HeadCell className="w-40">Valor cobrado</HeadCell>
              <HeadCell>Tipo</HeadCell>
              <HeadCell className="w-14">
                <span className="sr-only">Remover</span>
              </HeadCell>
            </TableHead>
            <tbody>
              {shown.map((row) => (
                <LineRow key={row.item.id} {...row} />
              ))}
            </tbody>
          </Table>
        );
      }}
    </ListStates>
  );
}

interface LineProps {
  item: AgendamentoItem;
  lines: Lines;
  /** It has been billed. */
  isFixed: boolean;
}

function LineRow(line: LineProps) {
  const { descricao_snapshot, colaborador_nome, tipo_item } = line.item;
  return (
    <TableRow>
      <Cell className="max-w-72 truncate font-medium" title={descricao_snapshot}>
        {descricao_snapshot}
      </Cell>
      <Cell className="text-ink-muted">{colaborador_nome || 'Não informado'}</Cell>
      <Cell className="py-1">
        <QuantityField {...line} />
      </Cell>
      <Cell className="py-1">
        <PriceField {...line} />
      </Cell>
      <Cell className="text-xs text-ink-muted">{tipo_item.toUpperCase()}</Cell>
      <Cell className="py-1">{!line.isFixed && <RemoveButton {...line} />}</Cell>
    </TableRow>
  );
}

function LineCard(line: LineProps) {
  const { descricao_snapshot, colaborador_nome, tipo_item } = line.item;
  return (
    <li className="rounded-card bg-canvas p-4">
      <div className="flex items-start gap-2">
        <div className="min-w-0 flex-1">
          <p className="text-base font-medium wrap-anywhere">{descricao_snapshot}</p>
          <p className="text-xs text-ink-muted">{tipo_item.toUpperCase()}</p>
          <p className="text-ink-muted">{colaborador_nome || 'Não informado'}</p>
        </div>
        {!line.isFixed && <RemoveButton {...line} />}
      </div>
      <div className="mt-3 grid grid-cols-2 gap-3">
        <Field label="Quantidade">
          <QuantityField {...line} />
        </Field>
        <Field label="Valor">
          <PriceField {...line} />
        </Field>
      </div>
    </li>
  );
}

function QuantityField({ item, lines, isFixed }: LineProps) {
  const [typed, setTyped] = useState<string | null>(null);

  async function save({ currentTarget }: SyntheticEvent<HTMLInputElement>) {
    // "7-" is no quantity: the field shows the stored one again.
    if (typed === null || currentTarget.validity.badInput) return setTyped(null);
    await lines.change(item.id, { quantidade: lineQuantity(typed) });
    setTyped((now) => (now === typed ? null : now));
  }

  return (
    <TextField
      type="number"
      inputMode="numeric"
      min={1}
      step={1}
      aria-label={`Quantidade de ${item.descricao_snapshot}`}
      disabled={isFixed}
      value={typed ?? item.quantidade}
      onChange={(event) => setTyped(event.target.value)}
      onBlur={save}
      onKeyDown={onEnter(save)}
    />
  );
}

function PriceField({ item, lines, isFixed }: LineProps) {
  /** Undefined until something is typed; null is an empty field, which charges nothing. */
  const [typed, setTyped] = useState<number | null>();
  const value = typed === undefined ? toCentavos(item.valor_unitario) : typed;

  async function save() {
    if (typed === undefined) return;
    await lines.change(item.id, { valor_unitario: (typed ?? 0) / 100 });
    setTyped((now) => (now === typed ? undefined : now));
  }

  return (
    <MoneyField
      aria-label={`Valor de ${item.descricao_snapshot}`}
      disabled={isFixed}
      value={value}
      onValueChange={setTyped}
      onBlur={save}
      onKeyDown={onEnter(save)}
    />
  );
}

const onEnter =
  (save: (event: KeyboardEvent<HTMLInputElement>) => void) => (event: KeyboardEvent<HTMLInputElement>) => {
    if (event.key === 'Enter' && !event.repeat) save(event);
  };

function RemoveButton({ item, lines }: LineProps) {
  return (
    <ConfirmDialog
      trigger={
        <IconButton label={`Remover ${item.descricao_snapshot}`}>
          <Trash />
        </IconButton>
      }
      title="Remover item"
      description={`Deseja remover ${item.descricao_snapshot} da comanda? Esta ação não pode ser desfeita.`}
      confirmText="Remover"
      variant="destructive"
      onConfirm={() => lines.remove(item.id)}
    />
  );
}
