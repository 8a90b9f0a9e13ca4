import { createContext, useContext } from 'react';

export interface FieldWiring {
  id: string;
  'aria-describedby': string | undefined;
  'aria-invalid': true | undefined;
  'aria-required': true | undefined;
}

export const FieldWiringContext = createContext<FieldWiring | null>(null);

/** Ties a control to the label, hint and error of the `Field` around it. Its own properties win. */
export function useFieldWiring<Props extends object>(props: Props): Props & Partial<FieldWiring> {
  return { ...useContext(FieldWiringContext), ...props };
}
