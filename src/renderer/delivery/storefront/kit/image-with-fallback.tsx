import type { ComponentProps, ReactNode } from 'react';
import { useImageFallback } from './use-image-fallback.ts';

interface ImageWithFallbackProps extends Omit<ComponentProps<'img'>, 'src'> {
  src: string | null | undefined;
  /** Stands where there is no picture, or where it can't be loaded. */
  semFoto?: ReactNode;
}

/** Loads as it comes into view. */
export function ImageWithFallback({ src, semFoto = null, alt = '', ...image }: ImageWithFallbackProps) {
  const { temFoto, aoFalhar } = useImageFallback(src);
  if (!temFoto || !src) return semFoto;
  return <img loading="lazy" decoding="async" {...image} alt={alt} src={src} onError={aoFalhar} />;
}
