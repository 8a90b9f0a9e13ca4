import { Package } from 'lucide-react';
import { CachedImage } from '../../shell/cached-image.tsx';
import { classes } from '../../shell/ui/classes.ts';

export function CatalogPicture({ url, className }: { url: string | null; className?: string }) {
  return (
    <div className={classes('relative flex aspect-square items-center justify-center bg-sunken text-edge', className)}>
      <CachedImage
        url={url}
        alt=""
        className="absolute inset-0 size-full object-cover"
        fallback={<Package className="size-10" />}
      />
    </div>
  );
}
