import { classes } from '../classes.ts';
import { Select, type SelectProps } from './select.tsx';

interface FilterSelectProps<Value extends string> extends Omit<SelectProps<Value>, 'caption' | 'placeholder'> {
  /** What it filters by: "Categoria" shows as "Categoria: Todas", but not before "Todas as categorias". */
  label: string;
}

/** Narrows a list, holds no data: hence the quieter outline. */
export function FilterSelect<Value extends string>({ label, className, ...props }: FilterSelectProps<Value>) {
  const chosen = props.options.find(({ value }) => value === props.value);
  return (
    <Select
      aria-label={label}
      placeholder=""
      {...props}
      caption={/^Tod[ao]s [ao]s /.test(chosen?.label ?? '') ? undefined : `${label}: `}
      className={classes('border-line-strong hover:border-edge', className)}
    />
  );
}
