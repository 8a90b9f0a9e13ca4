import { ConfirmDialog } from './confirm-dialog.tsx';
import type { TypedWork } from './typed-work.ts';

export function TypedWorkQuestion({ work: { leave, stay, release } }: { work: TypedWork }) {
  if (!leave) return null;
  return (
    <ConfirmDialog
      title="Sair sem salvar?"
      description="O que você digitou nesta página será perdido."
      confirmText="Sair sem salvar"
      cancelText="Continuar editando"
      variant="destructive"
      onClose={stay}
      onConfirm={() => {
        release();
        leave();
      }}
    />
  );
}
