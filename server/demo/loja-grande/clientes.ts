/*
 * Fills the large shop with 1500 customers, each with one main address. Names, birth dates, limits
 * and credit are drawn from a seeded Dice, while id, CPF and phone follow from the running number,
 * so each run gives the same people. The last one is then renamed to bestCustomerName, the name by
 * which comprasDoAno finds it.
 */
import { keepMainAddress } from '../../customers/main-address.ts';
import { clientes, newCliente } from '../../customers/records/clientes.ts';
import { enderecosClientes } from '../../customers/records/clientes-listas.ts';
import type { Records } from '../../frame/records.ts';
import { demoId } from '../demo-id.ts';
import { Dice } from '../dice.ts';

/** Buys more than once a day. */
export const bestCustomerName = 'Pensão da Vila';

/** Customers from the neighbourhood, some of whom buy on credit. */
export function fillClientes(company: Records): void {
  // Products use seed 1 and purchases 3, so draws here don't disturb theirs. Adding or reordering
  // a draw changes the customers that follow.
  const dice = new Dice(2);
  for (let number = 1; number <= 1500; number++) {
    const cliente_id = demoId('cliente', `loja grande ${number}`);
    const mayOwe = dice.happens(0.3);
    // Birth days stop at 28, so that the date exists in February too.
    company.insert(
      clientes,
      newCliente({
        id: cliente_id,
        nome: `${dice.pick(firstNames)} ${dice.pick(lastNames)} ${dice.pick(lastNames)}`,
        cpf: cpf(901_000_000 + number * 37),
        telefone: `+55199${String(90_020_000 + number)}`,
        data_nascimento: `${dice.between(1945, 2006)}-${twoDigits(dice.between(1, 12))}-${twoDigits(dice.between(1, 28))}`,
        limite_devedor: mayOwe ? dice.between(2, 12) * 100 : 0,
        saldo_credito_centavos: dice.happens(0.05) ? dice.between(5, 80) * 100 : 0,
      }),
    );
    company.insert(enderecosClientes, {
      cliente_id,
      endereco: dice.pick(streets),
      numero: `${dice.between(10, 1800)}`,
      complemento: null,
      ponto_referencia: null,
      bairro: 'Jardim Alvorada',
      cidade: 'Campinas',
      estado: 'SP',
      cep: '13070110',
      principal: true,
    });
    keepMainAddress(company, cliente_id);
  }
  // The id is that of the loop's last round, so 1500 has to match the loop's limit. The others
  // have a limit of 0 or 200 to 1200.
  company.update(clientes, demoId('cliente', 'loja grande 1500'), { nome: bestCustomerName, limite_devedor: 10_000 });
}

/** With its two check digits. */
function cpf(number: number): string {
  const digits = [...String(number)].map(Number);
  for (const length of [9, 10]) {
    // Weights fall from 10 to 2 for the first check digit and from 11 to 2 for the second, which
    // counts the first one in. 901000037 gives 121, and 1210 % 11 = 0; then 141, and 1410 % 11 =
    // 2. The final % 10 turns a remainder of 10 into 0.
    const sum = digits.reduce((total, digit, index) => total + digit * (length + 1 - index), 0);
    digits.push(((sum * 10) % 11) % 10);
  }
  return digits.join('');
}

function twoDigits(number: number): string {
  return String(number).padStart(2, '0');
}

/**
 * Each piece but the last ends in a space, or two names would merge at the seam. The cast gives
 * pick the non-empty list it asks for.
 */
const firstNames = (
  'Adriana Alexandre Aline Antônio Beatriz Bruno Camila Carlos Cecília Daniel Denise Diego Eliane Emerson Fabiana ' +
  'Felipe Gabriela Geraldo Heloísa Henrique Isabel Ivan Jaqueline Jorge Joana Kátia Leandro Lívia Luciana Marcelo ' +
  'Márcia Mateus Natália Nelson Olívia Otávio Patrícia Paulo Priscila Renato Rita Rodrigo Sandra Sérgio Tatiana ' +
  'Tiago Vanessa Vicente Yasmin Zélia'
).split(' ') as [string, ...string[]];

const lastNames = (
  'Abreu Almeida Amaral Andrade Arruda Barbosa Barros Bastos Batista Borges Braga Brito Campos Cardoso Carvalho Castro ' +
  'Cavalcanti Coelho Cordeiro Correia Cunha Dias Duarte Esteves Farias Ferraz Figueiredo Fonseca Freitas Garcia Guedes ' +
  'Lacerda Leal Lopes Macedo Machado Marques Medeiros Melo Moraes Moreira Nascimento Neves Paiva Peixoto Pinheiro Queiroz ' +
  'Rangel Ribeiro Rocha Sales Sampaio Siqueira Teixeira Toledo Vasconcelos Viana Xavier'
).split(' ') as [string, ...string[]];

const streets: [string, ...string[]] = [
  'Rua das Paineiras',
  'Rua dos Jequitibás',
  'Rua Sete Quedas',
  'Travessa do Moinho',
  'Avenida do Mirante',
  'Rua da Estação Velha',
];
