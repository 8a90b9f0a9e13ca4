import { useQuery } from '@tanstack/react-query';
import { LoaderCircle, Search, UserRoundSearch, Users } from 'lucide-react';
import { type ReactNode, useRef, useState } from 'react';
import { useDialogKeys } from '../shell/keys/dialog-keys.ts';
import { typedByHand } from '../shell/keys/marks.ts';
import { useKeysAhead } from '../shell/keys/type-ahead.ts';
import { Badge } from '../shell/ui/badge.tsx';
import { Button } from '../shell/ui/button.tsx';
import { classes } from '../shell/ui/classes.ts';
import { Dialog } from '../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../shell/ui/dialogs/dialog-header.tsx';
import { EmptyState } from '../shell/ui/empty-state.tsx';
import { ErrorState } from '../shell/ui/error-state.tsx';
import { pointedOption } from '../shell/ui/fields/option-list.tsx';
import { TextField } from '../shell/ui/fields/text-field.tsx';
import { returnToSearch, useSearchedList } from '../shell/ui/fields/use-searched-list.ts';
import { ResultRow, type ResultRowPlace } from '../shell/ui/tables/result-row.tsx';
import type { Colaborador } from './colaborador-record.ts';
import { colaboradoresQuery } from './colaboradores.ts';
import { staffPhoneText } from './registry/staff-texts.ts';
import { StaffPhoto } from './staff-photo.tsx';
import { findStaff, staffCountText } from './staff-picker-search.ts';

interface StaffPickerModalProps {
  isOpen: boolean;
  /** Called whenever the picker closes, after a choice too. */
  onClose: () => void;
  /** Never called with a blocked member. */
  onColaboradorSelect: (colaborador: Colaborador) => void;
  /** Offers to go on without a member. */
  onSkip?: () => void;
}

/** Choosing one member of staff. What the choice means is the caller's matter. */
export function StaffPickerModal({ isOpen, ...picker }: StaffPickerModalProps) {
  return (
    <Dialog open={isOpen} onOpenChange={(open) => !open && picker.onClose()} className="sm:h-160">
      <StaffPicker {...picker} />
    </Dialog>
  );
}

function StaffPicker({ onClose, onColaboradorSelect, onSkip }: Omit<StaffPickerModalProps, 'isOpen'>) {
  const [search, setSearch] = useState('');
  const staff = useQuery(colaboradoresQuery());
  const shown = findStaff(staff.data ?? [], search);
  const list = useSearchedList(shown.length);
  const field = useRef<HTMLInputElement>(null);

  function choose(colaborador: Colaborador | undefined) {
    if (!colaborador || colaborador.bloqueado) return;
    onColaboradorSelect(colaborador);
    onClose();
  }

  const isAhead = useKeysAhead(staff.isPending);
  const keys = useDialogKeys((event) => {
    const { key, repeat, target } = event;
    if (isAhead(event)) return true;
    returnToSearch(event, field.current);
    if (key === 'ArrowDown' || key === 'ArrowUp') {
      list.step(key === 'ArrowDown' ? 1 : -1);
      field.current?.focus();
      return true;
    }
    if (key !== 'Enter' || (target as Element).matches('button')) return false;
    // The Enter that opened the picker may still be held down.
    if (!repeat) choose(shown[list.active]);
    return true;
  });

  return (
    <>
      <DialogHeader
        icon={<Users />}
        title="Buscar Colaborador"
        subtitle="Escolha um colaborador para o orçamento"
        closable={false}
      />
      <div ref={keys} className="shrink-0 space-y-3 border-b border-line px-5 py-3">
        <p className="text-ink-muted">
          <strong className="font-semibold">Dica:</strong> Digite o nome ou e-mail do colaborador para filtrar a lista.
        </p>
        <TextField
          ref={field}
          {...typedByHand}
          {...list.field}
          aria-label="Buscar Colaborador"
          placeholder="Digite o nome, e-mail ou CPF..."
          icon={<Search />}
          value={search}
          onChange={(event) => {
            setSearch(event.target.value);
            list.point(0);
          }}
        />
      </div>
      <DialogBody className="scroll-py-2 px-gutter-2 py-2">
        {shown.length > 0 ? (
          <>
            <p role="status" className="px-3 pt-1 pb-2 font-medium">
              {staffCountText(shown.length, search)}
            </p>
            {/* biome-ignore lint/a11y/useKeyWithClickEvents: the keys are the dialog's. */}
            <div
              id={list.id}
              role="listbox"
              aria-label="Colaboradores"
              tabIndex={-1}
              onMouseDown={(event) => event.preventDefault()}
              onPointerMove={(event) => list.point(pointedOption(event) ?? list.active)}
              onClick={(event) => choose(shown[pointedOption(event) ?? -1])}
            >
              {shown.map((colaborador, index) => (
                <StaffRow key={colaborador.id} {...list.row(index)} colaborador={colaborador} />
              ))}
            </div>
          </>
        ) : (
          <NoStaff search={search} query={staff} />
        )}
      </DialogBody>
      <DialogFooter>
        {onSkip && (
          <Button
            className="sm:mr-auto"
            onClick={() => {
              onSkip();
              onClose();
            }}
          >
            Não vincular colaborador
          </Button>
        )}
        <Button onClick={onClose}>Cancelar</Button>
      </DialogFooter>
    </>
  );
}

function StaffRow({ colaborador, ...place }: ResultRowPlace & { colaborador: Colaborador }) {
  const { nome, email, cpf, url_imagem_perfil, bloqueado } = colaborador;
  const phone = staffPhoneText(colaborador);
  return (
    <ResultRow {...place}>
      <div
        aria-disabled={bloqueado || undefined}
        className={classes('min-w-0 flex-1', bloqueado && 'cursor-not-allowed text-ink-faint')}
      >
        <p className="flex items-center gap-2">
          <span className="truncate text-base font-medium" title={nome}>
            {nome}
          </span>
          {bloqueado && <Badge tone="danger">Bloqueado</Badge>}
        </p>
        <p className={classes('flex flex-wrap gap-x-3 text-xs', !bloqueado && 'text-ink-muted')}>
          {email && <span className="truncate">{email}</span>}
          {phone && <span>{phone}</span>}
          {cpf && <span>CPF: {cpf}</span>}
        </p>
      </div>
      {url_imagem_perfil && <StaffPhoto url={url_imagem_perfil} />}
    </ResultRow>
  );
}

interface NoStaffProps {
  search: string;
  query: { data?: readonly Colaborador[]; isPending: boolean; isFetching: boolean; refetch: () => unknown };
}

function NoStaff({ search, query: { data, isPending, isFetching, refetch } }: NoStaffProps): ReactNode {
  if (isPending) {
    return (
      <p role="status" className="flex items-center justify-center gap-2 py-10 text-ink-muted">
        <LoaderCircle className="size-5 animate-spin" />
        Carregando colaboradores...
      </p>
    );
  }
  if (!data) return <ErrorState onRetry={() => refetch()} retrying={isFetching} />;
  return data.length > 0 ? (
    <EmptyState
      icon={<UserRoundSearch />}
      title="Nenhum colaborador encontrado"
      description={`Não encontramos nenhum colaborador com "${search}"`}
    />
  ) : (
    <EmptyState
      icon={<Users />}
      title="Nenhum colaborador cadastrado"
      description="Cadastre colaboradores para poder selecioná-los"
    />
  );
}
