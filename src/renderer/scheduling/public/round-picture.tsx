import { useState } from 'react';
import { classes } from '../../shell/ui/classes.ts';

interface RoundPictureProps {
  url: string | null | undefined;
  nome: string;
  /** Its size, and that of the letter. */
  className: string;
}

/** A logo or a person's picture; without one, or where it can't be loaded, the first letter of the name. */
export function RoundPicture({ url, nome, className }: RoundPictureProps) {
  const [failedUrl, setFailedUrl] = useState<string | null>(null);
  const shape = classes('shrink-0 rounded-full', className);
  if (url && url !== failedUrl) {
    return <img src={url} alt="" className={classes(shape, 'object-cover')} onError={() => setFailedUrl(url)} />;
  }
  return (
    <span
      aria-hidden="true"
      className={classes(shape, 'flex items-center justify-center bg-accent-soft font-semibold text-accent-ink')}
    >
      {nome.trim().charAt(0).toUpperCase()}
    </span>
  );
}
