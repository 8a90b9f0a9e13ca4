/*
 * Draws a company as a card: a header with its names and logo, a list of its details, and whatever
 * the caller puts below. Values that are absent are replaced by a set text, so that every detail
 * keeps its row. The edit and delete buttons are a separate component, which the caller passes in
 * as children if the user may have them.
 */
import { BuildingComplex, Earth, Globe, IdCard, type LucideIcon, Mail, MapPin, Pencil, Trash } from 'lucide-react';
import type { ReactNode } from 'react';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { CachedImage } from '../cached-image.tsx';
import { ConfirmDialog } from '../confirm-dialog.tsx';
import { Button } from '../ui/button.tsx';
import { IconButton } from '../ui/icon-button.tsx';

interface CompanyCardProps {
  company: Empresa;
  /** What the user can do with it. */
  children: ReactNode;
}

/**
 * Without a trade name, `nome` moves up into the heading and the line below says "Empresa", with
 * no tooltip. With `nome_fantasia` "Acai da Praca" and `nome` "Minha Empresa Ltda", the first is
 * the heading and the second stands below. An empty trade name counts as none, because of `||`.
 * The logo has no fallback, so a company without one leaves no picture there.
 */
export function CompanyCard({ company, children }: CompanyCardProps) {
  const { nome, nome_fantasia, url_logo, cnpj, email, site, pais } = company;
  return (
    <article className="flex flex-col overflow-hidden rounded-card bg-surface shadow-card">
      <header className="flex items-center gap-3 bg-accent-soft px-5 py-3">
        <span className="flex size-10 shrink-0 items-center justify-center rounded-control bg-accent/12 text-accent">
          <BuildingComplex className="size-5" />
        </span>
        <div className="min-w-0 flex-1">
          <h2 className="truncate text-base font-semibold" title={nome_fantasia || nome}>
            {nome_fantasia || nome}
          </h2>
          <p className="truncate text-ink-muted" title={nome_fantasia ? nome : undefined}>
            {nome_fantasia ? nome : 'Empresa'}
          </p>
        </div>
        <CachedImage
          url={url_logo}
          alt={`${nome} logo`}
          className="size-12 shrink-0 rounded-control bg-surface object-contain"
        />
      </header>
      <dl className="flex-1 space-y-4 p-5">
        <Info icon={IdCard} label="CNPJ/CPF">
          {cnpj && <span className="font-mono">{formatCpfCnpj(cnpj)}</span>}
        </Info>
        <Info icon={Mail} label="E-mail">
          {email}
        </Info>
        <Info icon={Globe} label="Site">
          {site}
        </Info>
        <Info icon={MapPin} label="Endereço">
          <Address company={company} />
        </Info>
        <Info icon={Earth} label="País">
          {pais}
        </Info>
      </dl>
      {children}
    </article>
  );
}

interface CompanyCardActionsProps {
  company: Empresa;
  onEdit: () => void;
  onDelete: () => void;
}

/**
 * Editing starts at once, but `onDelete` is called only by the dialog's confirmation. The dialog
 * names the company by `nome`, not by the trade name that may head the card.
 */
export function CompanyCardActions({ company: { nome }, onEdit, onDelete }: CompanyCardActionsProps) {
  return (
    <footer className="flex gap-2 border-t border-line px-5 py-4">
      <Button icon={<Pencil />} className="flex-1" onClick={onEdit}>
        Editar
      </Button>
      <ConfirmDialog
        trigger={
          <IconButton label="Excluir" variant="danger-outline">
            <Trash />
          </IconButton>
        }
        title="Confirmar exclusão"
        description={`Deseja realmente excluir a empresa "${nome}"?`}
        confirmText="Excluir"
        variant="destructive"
        onConfirm={onDelete}
      />
    </footer>
  );
}

/**
 * Used both by `Info` and by the lines of `Address`, so that a gap reads the same in either.
 */
const MISSING = 'Não cadastrado';

/**
 * Any falsy child, such as null or an empty string, gives way to the missing text. An element
 * counts as present even if it draws nothing, so a component passed as a child has to deal with
 * its own gaps, as `Address` does. The outer box is `relative` because the icon is placed against
 * it, in the room that `pl-8` leaves.
 */
function Info({ icon: Icon, label, children }: { icon: LucideIcon; label: string; children: ReactNode }) {
  return (
    <div className="relative pl-8">
      <dt className="text-xs text-ink-muted">
        <Icon className="absolute top-0.5 left-0 size-5" />
        {label}
      </dt>
      <dd className="break-words">{children || <span className="text-ink-faint">{MISSING}</span>}</dd>
    </div>
  );
}

/**
 * Street, district and city each keep a line, so an empty address shows the missing text three
 * times. City and state are shown only together: with "Recife" but no state, the whole line counts
 * as missing. The postal code is simply left out when there is none.
 */
function Address({ company: { rua, bairro, cidade, estado, cep } }: { company: Empresa }) {
  return (
    <>
      <p>{rua || MISSING}</p>
      <p className="text-ink-muted">{bairro || MISSING}</p>
      <p className="text-ink-muted">{cidade && estado ? `${cidade} - ${estado}` : MISSING}</p>
      {cep && <p className="text-ink-muted">CEP: {cep}</p>}
    </>
  );
}
