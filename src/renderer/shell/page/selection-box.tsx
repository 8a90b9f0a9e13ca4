import { Checkbox } from '../ui/fields/checkbox.tsx';
import type { ListRow, RowSelection } from './use-selection.ts';

export function SelectionBox<Row extends ListRow>({ selection, row }: { selection: RowSelection<Row>; row: Row }) {
  const isSelected = selection.has(row);
  const label = isSelected ? 'Desmarcar' : 'Selecionar';
  return (
    <Checkbox
      aria-label={label}
      title={label}
      checked={isSelected}
      disabled={selection.isWaiting}
      onCheckedChange={() => selection.toggle(row)}
    />
  );
}
