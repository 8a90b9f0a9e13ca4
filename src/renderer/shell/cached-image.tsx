import { type ReactNode, useState } from 'react';
import { keptPicture } from '../data/kept-picture.ts';

interface CachedImageProps {
  url: string | null | undefined;
  alt: string;
  className?: string;
  loading?: 'lazy' | 'eager';
  /** Stands in where there is no picture. */
  fallback?: ReactNode;
}

/** A picture that the desktop edition still shows without a connection, from the copy that its host keeps. */
export function CachedImage({ url, ...props }: CachedImageProps) {
  return url ? <ImageOrCopy key={url} url={url} {...props} /> : props.fallback;
}

type Picture = { status: 'ok'; source: string } | { status: 'verificando' | 'indisponivel' };

function ImageOrCopy({ url, alt, className, loading = 'lazy', fallback }: CachedImageProps & { url: string }) {
  const [picture, setPicture] = useState<Picture>({ status: 'ok', source: url });
  if (picture.status !== 'ok') return picture.status === 'indisponivel' ? fallback : null;

  const isCopy = picture.source !== url;
  async function replace() {
    setPicture({ status: 'verificando' });
    const copy = isCopy ? null : await keptPicture(url);
    setPicture(copy ? { status: 'ok', source: copy } : { status: 'indisponivel' });
  }

  return <img src={picture.source} alt={alt} loading={loading} className={className} onError={replace} />;
}
