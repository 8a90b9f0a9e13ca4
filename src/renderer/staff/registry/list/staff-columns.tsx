/*
 * Describes the columns of the staff table, built from the same blocking object that the cards
 * use. Each cell is computed from the member's record, except the status, which asks blocking so
 * that it follows the switch beside it.
 */
import type { TableColumn } from '../../../shell/page/table-layout.ts';
import type { Colaborador } from '../../colaborador-record.ts';
import { StaffPhoto } from '../../staff-photo.tsx';
import { StaffStatus } from '../staff-status.tsx';
import { registeredOn, staffPhoneText } from '../staff-texts.ts';
import { BlockSwitch } from './block-switch.tsx';
import type { StaffBlocking } from './use-staff-actions.tsx';

/**
 * The two functions are taken out of the object here, so they must work without being called as
 * its methods.
 */
export function staffColumns({ isBlocked, setBlocked }: StaffBlocking): TableColumn<Colaborador>[] {
  return [
    {
      title: 'Colaborador',
      // No alt text is passed for the photo, as the name stands right next to it.
      cell: ({ nome, url_imagem_perfil }) => (
        <span className="flex items-center gap-3">
          <StaffPhoto url={url_imagem_perfil} className="size-8" />
          {nome}
        </span>
      ),
    },
    { title: 'Email', from: 'lg', widthClass: 'max-w-56 truncate xl:max-w-72', cell: ({ email }) => email },
    { title: 'Telefone', from: 'xl', cell: staffPhoneText },
    { title: 'Cadastrado em', from: 'xl', cell: registeredOn },
    {
      title: 'Status',
      // One answer sets the status, the label and the switch; the label names what a press would
      // do, so a blocked member gets "Desbloquear".
      cell: (colaborador) => {
        const blocked = isBlocked(colaborador);
        return (
          <span className="flex items-center justify-between gap-3">
            <StaffStatus isBlocked={blocked} />
            <BlockSwitch
              label={blocked ? 'Desbloquear' : 'Bloquear'}
              checked={blocked}
              onCheckedChange={(next) => setBlocked(colaborador, next)}
            />
          </span>
        );
      },
    },
  ];
}
