/** The main picture and the additional ones together. */
export const MAX_PRODUCT_IMAGES = 6;

export const MAX_BYTES = 10 * 1024 * 1024;

/** Why a picked file can't be a picture; null when it can. */
export function pictureRefusal({ type, size }: Pick<File, 'type' | 'size'>): string | null {
  if (!type.startsWith('image/')) return 'Por favor, selecione apenas arquivos de imagem';
  return size > MAX_BYTES ? 'A imagem deve ter no máximo 10MB' : null;
}
