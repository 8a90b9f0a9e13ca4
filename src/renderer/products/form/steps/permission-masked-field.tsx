import { TextField } from '../../../shell/ui/fields/text-field.tsx';

/** Stands in the place of a value that the user may not see; `label` names it, as in "o custo". */
export function PermissionMaskedField({ label }: { label: string }) {
  return (
    <TextField
      disabled
      value="---"
      title={`Sem permissão para ver ${label}`}
      className="cursor-not-allowed select-none"
    />
  );
}
