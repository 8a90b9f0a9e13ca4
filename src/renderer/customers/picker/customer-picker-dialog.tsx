import { Search, UserRound } from 'lucide-react';
import { useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { FormActionButtons } from '../../shell/form/form-action-buttons.tsx';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { useKeysAhead } from '../../shell/keys/type-ahead.ts';
import { classes } from '../../shell/ui/classes.ts';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { returnToSearch } from '../../shell/ui/fields/use-searched-list.ts';
import type { Cliente } from '../cliente-record.ts';
import { CustomerDetailStep } from './customer-detail-step.tsx';
import { CustomerSearchStep } from './customer-search-step.tsx';
import { useCustomerSearch } from './use-customer-search.ts';

interface CustomerPickerDialogProps {
  isOpen: boolean;
  /** Called with false when the picker closes; a click outside it tells only this one. */
  onOpenChange?: (open: boolean) => void;
  onClose?: () => void;
  onConfirm?: (cliente: Cliente) => void;
  /** Called after `onConfirm`. */
  onClienteSelect?: (cliente: Cliente) => void;
  /** Offers to register a customer. The picker stays open, under whatever this opens. */
  onCreateCustomer?: () => void;
  /** False leaves the picker open after a confirmation, ready for the next search. */
  closeOnSelect?: boolean;
}

/** Choosing a registered customer, in two steps: the search, then a look at who was found. */
export function CustomerPickerDialog({ isOpen, ...props }: CustomerPickerDialogProps) {
  return isOpen && <CustomerPicker {...props} />;
}

function CustomerPicker({
  onOpenChange,
  onClose,
  onConfirm,
  onClienteSelect,
  onCreateCustomer,
  closeOnSelect = true,
}: Omit<CustomerPickerDialogProps, 'isOpen'>) {
  const search = useCustomerSearch();
  const [selected, setSelected] = useState<Cliente | null>(null);
  const searchField = useRef<HTMLInputElement>(null);

  function backToSearch() {
    flushSync(() => setSelected(null));
    searchField.current?.focus();
  }

  function close() {
    search.reset();
    setSelected(null);
    onOpenChange?.(false);
    onClose?.();
  }

  function confirm(cliente: Cliente) {
    onConfirm?.(cliente);
    onClienteSelect?.(cliente);
    if (closeOnSelect) return close();
    search.reset();
    backToSearch();
  }

  function move(step: 1 | -1) {
    search.move(step);
    searchField.current?.focus();
  }

  function actionOf({ key, target }: KeyboardEvent): (() => void) | undefined {
    if (key === 'Escape') return close;
    if (key === 'Enter' && target instanceof HTMLButtonElement) return () => target.click();
    if (selected) return key === 'Enter' || key === 'F2' ? () => confirm(selected) : undefined;
    if (key === 'Enter') return () => setSelected(search.rows[search.list.active] ?? null);
    if (key === 'ArrowDown' || key === 'ArrowUp') return () => move(key === 'ArrowDown' ? 1 : -1);
  }

  const isAhead = useKeysAhead(search.query.isPending);
  const keys = useDialogKeys((event) => {
    if (isAhead(event)) return true;
    returnToSearch(event, searchField.current);
    const action = actionOf(event);
    // An Enter that is held down must not run through both steps.
    if (!event.repeat || event.key.startsWith('Arrow')) action?.();
    return action !== undefined;
  });

  return (
    <Dialog
      ref={keys}
      open
      onOpenChange={(open) => onOpenChange?.(open)}
      aria-label="Buscar Cliente"
      aria-labelledby={undefined}
      className="sm:h-160"
    >
      <DialogHeader
        icon={selected ? <UserRound /> : <Search />}
        title={selected ? 'Detalhes do Cliente' : 'Buscar Cliente'}
        subtitle={selected ? 'Confirme os dados do cliente' : 'Pesquise por nome, CPF ou telefone'}
        actions={<StepMarks confirming={selected !== null} />}
        closable={false}
      />
      {selected ? (
        <>
          <CustomerDetailStep cliente={selected} onBack={backToSearch} />
          <FormActionButtons saveText="Confirmar" onCancel={close} onSave={() => confirm(selected)} />
        </>
      ) : (
        <CustomerSearchStep
          search={search}
          fieldRef={searchField}
          onPick={setSelected}
          onCreate={onCreateCustomer && (() => onCreateCustomer())}
          onClose={close}
        />
      )}
    </Dialog>
  );
}

function StepMarks({ confirming }: { confirming: boolean }) {
  const mark = (label: string, current: boolean) => (
    <span
      aria-current={current ? 'step' : undefined}
      className={classes('rounded-full px-2.5 py-1', current && 'bg-accent text-white')}
    >
      {label}
    </span>
  );
  return (
    <p className="mr-2 flex items-center gap-1.5 text-xs font-medium text-ink-muted max-sm:hidden">
      {mark('1. Buscar', !confirming)}
      <span aria-hidden="true">→</span>
      {mark('2. Confirmar', confirming)}
    </p>
  );
}
