import type { ComponentProps } from 'react';
import { classes } from '../classes.ts';
import { fieldClasses } from './field-classes.ts';
import { useFieldWiring } from './field-wiring.ts';

export function TextArea({ className, ...props }: ComponentProps<'textarea'>) {
  const wired = useFieldWiring(props);
  return (
    <textarea
      rows={3}
      {...wired}
      className={classes(fieldClasses, 'block px-3 py-2 text-base md:text-sm', className)}
    />
  );
}
