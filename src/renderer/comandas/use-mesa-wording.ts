import { useQuery } from '@tanstack/react-query';
import { empresaAtualQuery } from '../data/company/empresa.ts';
import { garcomWording, isLodgingSegment, mesaWording } from '../data/company/segment-wording.ts';

export type MesaWording = ReturnType<typeof useMesaWording>;

/** The company's words for its tables and waiters; `artigo` goes with them: "d{a} mesa", "d{o} quarto". */
export function useMesaWording() {
  const segmento = useQuery(empresaAtualQuery()).data?.segmento;
  const isLodging = isLodgingSegment(segmento);
  return { ...mesaWording(segmento), ...garcomWording(segmento), isLodging, artigo: isLodging ? 'o' : 'a' };
}
