/*
 * Answers how many units of each requested product are free between two dates, turning the pairs
 * from `freeUnits` into a list of objects.
 */
import type { Resource } from '../../frame/resource.ts';
import { freeUnits } from '../piece-availability.ts';

export const produtosDisponibilidadeResource: Resource = ({ routes }) => {
  routes.withBody<AvailabilityBody>().post('/produtos/disponibilidade', (call) => {
    // A body without `produto_ids` asks for no products. What remains after taking out the ids is
    // passed on as the period.
    const { produto_ids = [], contrato_id, ...dates } = call.body;
    const free = freeUnits(call, produto_ids, dates, contrato_id);
    return [...free].map(([produto_id, disponivel]) => ({ produto_id, disponivel }));
  });
};

interface AvailabilityBody {
  produto_ids: string[];
  data_inicio: string;
  data_fim: string;
  /** The contract that is being edited, whose own pieces count as free. */
  contrato_id: string | null;
}
