import type { LucideIcon } from 'lucide-react';
import { CachedImage } from '../../shell/cached-image.tsx';

/** The small picture before a name in a row. The icon stands in where there is none. */
export function Thumbnail({ url, icon: Icon }: { url: string | null; icon: LucideIcon }) {
  return (
    <span className="flex size-10 shrink-0 items-center justify-center overflow-hidden rounded-control bg-sunken text-ink-faint">
      <CachedImage url={url} alt="" className="size-full object-cover" fallback={<Icon className="size-5" />} />
    </span>
  );
}
