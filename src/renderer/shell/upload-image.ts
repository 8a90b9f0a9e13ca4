import { apiClient } from '../data/api-client.ts';
import { downscaleImage } from './downscale-image.ts';

/** What the picture shows; a delivery shop's cover counts as `empresa`. */
export type ImageKind = 'empresa' | 'produto' | 'combo' | 'colaborador' | 'orcamento_evidencia';

/** Answers the picture's address. */
export async function uploadImage(file: File, tipo: ImageKind): Promise<string> {
  const form = new FormData();
  form.set('imagem', await downscaleImage(file));
  return (await apiClient.post<{ url: string }>('/uploads/imagem', form, { params: { tipo } })).data.url;
}
