/*
 * Draws the menu that switches between companies and, for those who may, starts a new one. Picking
 * a company passes the switch through `leaveEverything`, which gets it as a callback. Creating one
 * is put off instead: the choice is only noted in a ref, and acted on once the menu has closed.
 */
import { BuildingComplex, Check, Plus } from 'lucide-react';
import { DropdownMenu } from 'radix-ui';
import { type ReactElement, useRef } from 'react';
import { empresasQuery } from '../../data/company/empresa.ts';
import { queryClient } from '../../data/query-client.ts';
import { leaveEverything } from '../leaving.ts';
import { classes } from '../ui/classes.ts';
import { menuClasses, menuRowClasses } from '../ui/menu-classes.ts';
import { type CompanyChoice, changeCompany, companyName } from './current-company.ts';

interface CompanyMenuProps {
  choice: CompanyChoice;
  /** The button that opens it. */
  trigger: ReactElement;
  /**
   * The preferred side; Radix turns the menu over when there is no room for it there.
   */
  side: 'right' | 'bottom';
  /** For those who may create another company. */
  onCreate?: (() => void) | undefined;
}

export function CompanyMenu({ choice: { companies, current }, trigger, side, onCreate }: CompanyMenuProps) {
  // A ref, as nothing drawn depends on it. It carries the choice from the item's `onSelect` to the
  // closing of the menu.
  const creates = useRef(false);

  /** Only now is the focus back on the menu's button, to which the form returns it when it closes. */
  function createIfChosen() {
    // Radix calls this handler just before it moves the focus, and the microtask runs right after
    // that.
    if (creates.current) queueMicrotask(() => onCreate?.());
    // Reset at every close, or leaving the menu later with Escape would open the form again.
    creates.current = false;
  }

  // Each opening marks the companies as stale, so the list is fetched again while the known ones
  // are already shown. `asChild` makes the given trigger itself the menu's button, so it has to be
  // one element that passes on its props and ref.
  return (
    <DropdownMenu.Root onOpenChange={(isOpen) => isOpen && void queryClient.invalidateQueries(empresasQuery())}>
      <DropdownMenu.Trigger asChild>{trigger}</DropdownMenu.Trigger>
      <DropdownMenu.Portal>
        <DropdownMenu.Content
          side={side}
          align="start"
          sideOffset={4}
          collisionPadding={8}
          onCloseAutoFocus={createIfChosen}
          className={classes(
            menuClasses,
            'max-h-(--radix-dropdown-menu-content-available-height) w-60 overflow-y-auto overscroll-contain',
          )}
        >
          <DropdownMenu.Label className="flex h-9 items-center gap-2 px-3 text-xs font-medium text-ink-muted">
            <BuildingComplex className="size-4" />
            Empresas
          </DropdownMenu.Label>
          <DropdownMenu.Separator className={separator} />
          <DropdownMenu.RadioGroup
            value={current?.id ?? ''}
            onValueChange={(id) => leaveEverything(() => changeCompany(id))}
          >
            {companies.map((company) => (
              <DropdownMenu.RadioItem
                key={company.id}
                value={company.id}
                className={classes(row, 'data-[state=checked]:font-semibold data-[state=checked]:text-accent-ink')}
              >
                <span className="min-w-0 flex-1 truncate" title={companyName(company)}>
                  {companyName(company)}
                </span>
                <DropdownMenu.ItemIndicator>
                  <Check className="size-4 text-accent" />
                </DropdownMenu.ItemIndicator>
              </DropdownMenu.RadioItem>
            ))}
          </DropdownMenu.RadioGroup>
          {onCreate && (
            <>
              <DropdownMenu.Separator className={separator} />
              <DropdownMenu.Item
                className={row}
                onSelect={() => {
                  // Selecting also closes the menu, which then leads to `createIfChosen`.
                  creates.current = true;
                }}
              >
                <Plus className="text-ink-muted" />
                Nova Empresa
              </DropdownMenu.Item>
            </>
          )}
        </DropdownMenu.Content>
      </DropdownMenu.Portal>
    </DropdownMenu.Root>
  );
}

/**
 * For company rows and the "Nova Empresa" row alike. Radix sets `data-highlighted` for pointer and
 * keyboard, so one style serves both.
 */
const row = classes(menuRowClasses, 'cursor-pointer data-highlighted:bg-sunken');
const separator = 'mx-2 my-1 border-t border-line';
