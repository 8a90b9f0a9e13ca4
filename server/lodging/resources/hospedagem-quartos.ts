import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { type Quarto, quartos } from '../records/quartos.ts';
import { reservas } from '../records/reservas.ts';
import { openStays, periodText } from '../room-availability.ts';

export const hospedagemQuartosResource: Resource = ({ routes }) => {
  routes.get('/hospedagem/quartos', ({ company }) => {
    const guests = openStays(company);
    return roomsOf(company).map(({ id, numero, nome, capacidade, ativo }) => ({
      ...{ id, numero, nome, capacidade, ativo },
      estadias_abertas: guests.filter(({ quarto_id }) => quarto_id === id).length,
    }));
  });

  routes.withBody<RoomBody>().post('/hospedagem/quartos', ({ caller, company, body }) => {
    caller.demandPermission('hospedagem:quartos_gerenciar');
    return company.insert(quartos, { ativo: true, ...checkedRoom(company, body) });
  });

  routes.withBody<RoomBody>().put('/hospedagem/quartos/:id', ({ caller, company, params, body }) => {
    caller.demandPermission('hospedagem:quartos_gerenciar');
    return company.update(quartos, params.id, checkedRoom(company, body, params.id));
  });

  /** Its past stays still name it. */
  routes.delete('/hospedagem/quartos/:id', ({ caller, company, params: { id } }) => {
    caller.demandPermission('hospedagem:quartos_gerenciar');
    if (openStays(company, id).length > 0) {
      throw new Refusal(409, 'QUARTO_OCUPADO', 'O quarto tem estadia aberta e não pode ser excluído.');
    }
    // It may be of a guest who never came, long out of sight.
    const reserved = company.first(reservas, { where: { quarto_id: id, status: 'confirmada' }, sort: 'data_entrada' });
    if (reserved) {
      const mensagem = `O quarto está reservado ${periodText(reserved)} e não pode ser excluído.`;
      throw new Refusal(409, 'QUARTO_RESERVADO', mensagem);
    }
    company.update(quartos, id, { excluido: true });
  });
};

interface RoomBody {
  numero: string;
  nome?: string | null;
  capacidade: number;
}

/** By number, 9 before 10. */
function roomsOf(company: Records): Quarto[] {
  return company
    .list(quartos)
    .filter(({ excluido }) => !excluido)
    .sort((one, other) => one.numero.localeCompare(other.numero, 'pt-BR', { numeric: true }));
}

function checkedRoom(company: Records, { numero, nome, capacidade }: RoomBody, ownId?: string) {
  const number = String(numero ?? '').trim();
  if (!number) throw new Refusal(400, 'DADOS_INVALIDOS', 'Número do quarto é obrigatório.');
  if (!(capacidade >= 1 && capacidade <= 20)) {
    throw new Refusal(400, 'DADOS_INVALIDOS', 'A capacidade vai de 1 a 20 pessoas.');
  }
  const isTaken = roomsOf(company).some((room) => room.id !== ownId && room.numero === number);
  if (isTaken) throw new Refusal(409, 'QUARTO_EXISTENTE', `Já existe um quarto com o número ${number}.`);
  return { numero: number, nome: nome?.trim() || null, capacidade: Math.trunc(capacidade) };
}
