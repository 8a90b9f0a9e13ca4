import type { ReactNode } from 'react';

interface AccountFormProps {
  /** The sheet's button, which stands outside, submits by it. While that is disabled, Enter does nothing either. */
  id: string;
  onSubmit: () => void;
  children: ReactNode;
}

export function AccountForm({ id, onSubmit, children }: AccountFormProps) {
  return (
    <form
      id={id}
      noValidate
      className="flex flex-col gap-4 p-4"
      onSubmit={(event) => {
        event.preventDefault();
        onSubmit();
      }}
    >
      {children}
    </form>
  );
}
