import { useEffect } from 'react';
import { ConfirmDialog } from './confirm-dialog.tsx';
import { confirmLeaving, guardTypedWork, leavingQuestion } from './leaving.ts';
import { useStore } from './store.ts';

/** Asks for every page and dialog before typed work is lost. */
export function TypedWorkQuestion() {
  useEffect(guardTypedWork, []);
  const question = useStore(leavingQuestion);
  if (!question) return null;
  return (
    <ConfirmDialog
      title="Sair sem salvar?"
      description="O que você digitou será perdido."
      confirmText="Sair sem salvar"
      cancelText="Continuar editando"
      variant="destructive"
      onClose={() => leavingQuestion.set(null)}
      onConfirm={() => confirmLeaving(question)}
    />
  );
}
