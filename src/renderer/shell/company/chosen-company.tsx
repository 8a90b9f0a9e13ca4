import { ChevronDown, LoaderCircle } from 'lucide-react';
import { classes } from '../ui/classes.ts';
import { type CompanyChoice, companyName } from './current-company.ts';

interface ChosenCompanyProps {
  choice: CompanyChoice;
  /** Shown before there is any company. */
  placeholder: string;
  /** Of the name. */
  className?: string;
}

/** What the button says that opens the menu of companies. */
export function ChosenCompany({ choice, placeholder, className }: ChosenCompanyProps) {
  const Icon = choice.isChanging ? LoaderCircle : ChevronDown;
  return (
    <>
      <span className={classes('truncate', className)}>{textOf(choice, placeholder)}</span>
      <Icon className={classes('size-4 shrink-0 text-ink-muted', choice.isChanging && 'animate-spin')} />
    </>
  );
}

function textOf({ current, isLoading, isChanging }: CompanyChoice, placeholder: string): string {
  if (isLoading) return 'Carregando...';
  if (isChanging) return 'Trocando empresa...';
  return current ? companyName(current) : placeholder;
}
