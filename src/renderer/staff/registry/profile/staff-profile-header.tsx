/*
 * Heads a member's profile with the photo, name, status and shortcuts for copying details or
 * finding the address on a map. Photo and name are editors that save by themselves, so this
 * component only passes them the record and holds no state. What depends on missing data is mostly
 * left out: without a CPF there is neither badge nor copy button, and without an address there is
 * no link.
 */
import { Copy, ExternalLink, MapPin } from 'lucide-react';
import { copyText } from '../../../data/copy-text.ts';
import { Badge } from '../../../shell/ui/badge.tsx';
import { Button } from '../../../shell/ui/button.tsx';
import { buttonClasses } from '../../../shell/ui/button-classes.ts';
import { classes } from '../../../shell/ui/classes.ts';
import { toast } from '../../../shell/ui/toast.ts';
import type { Colaborador } from '../../colaborador-record.ts';
import { StaffStatus } from '../staff-status.tsx';
import { staffCpfText } from '../staff-texts.ts';
import { mapSearchLink, staffAddressText } from './staff-address.ts';
import { StaffNameEditor } from './staff-name-editor.tsx';
import { StaffPhotoButton } from './staff-photo-button.tsx';

export function StaffProfileHeader({ colaborador }: { colaborador: Colaborador }) {
  // These are the saved values, so the background and the status change once a fresh record is
  // passed in.
  const { bloqueado, email, cpf } = colaborador;
  // An empty string when no part of the address is known, which is what hides the map link below.
  const address = staffAddressText(colaborador);
  // The CPF badge shows the text from staffCpfText, whereas its button copies the value as the
  // record holds it. The map opens in a new tab, and noopener and noreferrer keep that tab from
  // reaching this window or learning which page it came from.
  return (
    <section
      aria-label="Perfil"
      className={classes(
        'flex flex-wrap items-center gap-4 rounded-card p-4 shadow-card sm:p-5',
        bloqueado ? 'bg-danger-soft' : 'bg-accent-soft',
      )}
    >
      <StaffPhotoButton colaborador={colaborador} />
      <div className="min-w-0 flex-1 basis-40 space-y-1.5 sm:basis-60">
        <StaffNameEditor colaborador={colaborador} />
        <div className="flex flex-wrap items-center gap-x-3 gap-y-1.5">
          <StaffStatus isBlocked={bloqueado} onDanger />
          {cpf && <Badge className="bg-surface">CPF: {staffCpfText(colaborador)}</Badge>}
          {email && (
            <Badge className="max-w-full shrink bg-surface" title={email}>
              <span className="truncate">{email}</span>
            </Badge>
          )}
        </div>
      </div>
      <div className="flex flex-wrap gap-2 max-sm:w-full max-sm:*:flex-1 max-sm:*:px-2 max-sm:*:text-xs max-sm:[&_svg]:hidden">
        <Button icon={<Copy />} onClick={() => copy(email)}>
          Copiar e-mail
        </Button>
        {cpf && (
          <Button icon={<Copy />} onClick={() => copy(cpf)}>
            Copiar CPF
          </Button>
        )}
        {address && (
          <a
            href={mapSearchLink(address)}
            target="_blank"
            rel="noopener noreferrer"
            title={address}
            className={buttonClasses('secondary', 'md')}
          >
            <MapPin />
            Abrir no Maps
            <ExternalLink className="text-ink-muted" />
          </a>
        )}
      </div>
    </section>
  );
}

/**
 * Accepts null and undefined because the e-mail button is shown even for a member without an
 * e-mail; pressing it then does nothing, and no toast appears.
 */
async function copy(text: string | null | undefined): Promise<void> {
  if (!text) return;
  // The result of copyText decides between the two toasts, so success is announced only after the
  // copy has been reported as done.
  if (await copyText(text)) toast.success('Copiado', 'Texto copiado para a área de transferência.');
  else toast.error('Erro', 'Não foi possível copiar o texto.');
}
