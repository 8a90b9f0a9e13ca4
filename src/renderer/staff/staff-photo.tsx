import { UserRound } from 'lucide-react';
import { CachedImage } from '../shell/cached-image.tsx';
import { classes } from '../shell/ui/classes.ts';

interface StaffPhotoProps {
  url: string | null | undefined;
  /** Where no name stands beside it. */
  alt?: string;
  /** The size, when it isn't that of a list's row. */
  className?: string;
}

/** A member's picture, or the outline of a person. The name stands beside it. */
export function StaffPhoto({ url, className, alt = '' }: StaffPhotoProps) {
  return (
    <span
      className={classes(
        'flex size-10 shrink-0 items-center justify-center overflow-hidden rounded-full bg-sunken text-ink-muted [&>svg]:size-1/2',
        className,
      )}
    >
      <CachedImage url={url} alt={alt} className="size-full object-cover" fallback={<UserRound />} />
    </span>
  );
}
