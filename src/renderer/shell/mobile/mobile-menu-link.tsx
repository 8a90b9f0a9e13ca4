import { X } from 'lucide-react';
import { Link } from 'wouter';
import { useBackendStatus } from '../../data/backend-status.ts';
import { isMenuBlockedOffline } from '../routing/offline-availability.ts';
import { classes } from '../ui/classes.ts';
import type { MobileMenu } from './mobile-menus.ts';

interface MobileMenuLinkProps {
  menu: MobileMenu;
  isActive: boolean;
  onOpen?: () => void;
  className?: string;
  /** Of the ground behind the icon. */
  iconClassName?: string;
}

export function MobileMenuLink({ menu, isActive, onOpen, className, iconClassName }: MobileMenuLinkProps) {
  const { isBackendOnline } = useBackendStatus();
  const { key, name, href, icon: Icon } = menu;
  const isBlocked = isMenuBlockedOffline(key, isBackendOnline);
  const label = (
    <>
      <span className={classes('relative', iconClassName)}>
        <Icon className="size-5" />
        {isBlocked && (
          <X
            aria-label="Indisponível offline"
            strokeWidth={3}
            className="absolute right-0 bottom-0 size-3.5 rounded-full bg-danger p-0.5 text-white"
          />
        )}
      </span>
      {name}
    </>
  );

  if (isBlocked) {
    return (
      <span aria-disabled className={classes(className, 'text-ink-faint opacity-50')}>
        {label}
      </span>
    );
  }
  return (
    <Link href={href} onClick={onOpen} aria-current={isActive ? 'page' : undefined} className={className}>
      {label}
    </Link>
  );
}
