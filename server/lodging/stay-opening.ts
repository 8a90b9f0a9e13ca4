/*
 * Opens a stay and puts its agreed price on the account. The stay is inserted first because its
 * line needs the id; a monthly stay leaves the line to postRent, and a price of zero adds none.
 */
import type { LoggedInCall } from '../frame/resource.ts';
import { firstRentMonth, postRent } from './monthly-rent.ts';
import { type Estadia, estadias, itensEstadia } from './records/estadias.ts';

type NewStay = Pick<Estadia, 'tipo' | 'quarto_id' | 'cliente_id' | 'checkin_previsto' | 'checkout_previsto'> & {
  observacoes: string | null;
  /** Of the whole stay, or of a month. */
  valor_centavos: number;
  sinal_centavos: number;
};

/** Lets the guest in, with the agreed value as the first line of the account. */
export function openStay(call: LoggedInCall, { valor_centavos, ...stay }: NewStay): Estadia {
  const { company, now } = call;
  // For a monthly stay valor_centavos is the rent of one month and is kept on the stay too;
  // otherwise it appears only on the line.
  const isMonthly = stay.tipo === 'mensal';
  // The deposit, if there is one, is credited to the guest. firstRentMonth gets now as criado_em,
  // as there is no record yet to read it from.
  const estadia = company.insert(estadias, {
    ...stay,
    status: 'aberta',
    cliente_nome: null,
    sinal_cliente_id: stay.sinal_centavos > 0 ? stay.cliente_id : null,
    mensalidade_centavos: isMonthly ? valor_centavos : 0,
    mensalidade_mes: isMonthly ? firstRentMonth({ ...stay, criado_em: now }) : null,
    venda_id: null,
    data_fechamento: null,
  });
  if (valor_centavos > 0 && isMonthly) postRent(call, estadia);
  else if (valor_centavos > 0) {
    company.insert(itensEstadia, {
      estadia_id: estadia.id,
      produto_id: null,
      descricao: 'Hospedagem',
      quantidade: 1,
      valor_unitario_centavos: valor_centavos,
      venda_id: null,
    });
  }
  return estadia;
}
