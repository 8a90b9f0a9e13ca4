import { UtensilsCrossed } from 'lucide-react';
import { CachedImage } from '../../shell/cached-image.tsx';

export function Picture({ url }: { url: string | null }) {
  return (
    <span className="flex size-14 shrink-0 items-center justify-center overflow-hidden rounded-control bg-sunken text-ink-faint">
      <CachedImage
        url={url}
        alt=""
        className="size-full object-cover"
        fallback={<UtensilsCrossed className="size-5" />}
      />
    </span>
  );
}
