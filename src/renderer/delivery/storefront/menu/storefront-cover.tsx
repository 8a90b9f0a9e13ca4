import { useImageFallback } from '../kit/use-image-fallback.ts';

export function StorefrontCover({ url }: { url: string | null }) {
  const { temFoto, aoFalhar } = useImageFallback(url);
  if (!temFoto || !url) return null;
  return (
    <img
      src={url}
      alt=""
      onError={aoFalhar}
      className="h-36 w-full bg-sunken object-cover sm:h-56 sm:rounded-b-dialog"
    />
  );
}
