/*
 * Staffs the demo market with four members, each paid in another way, so that fixed, ranged and
 * revenue-based commissions all occur. A member is stored first, then given a login under the same
 * id, then employed with two permissions. Salary instalments, commission ranges and working hours
 * follow as records of their own that point back by `colaborador_id`. The manager and the cashier
 * get salaries and hours here too, though they aren't created here.
 */
import { emptyParcelaSalario, type ParcelaSalario } from '../../../src/renderer/staff/colaborador-record.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { demoId } from '../../demo/demo-id.ts';
import { hashPassword } from '../../frame/password.ts';
import type { Records } from '../../frame/records.ts';
import { addPicture } from '../../products/demo/pictures.ts';
import { diasDaSemana } from '../../settings/records/horarios-funcionamento.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { acessos } from '../../shell/records/acessos.ts';
import { type Colaborador, colaboradores, newColaborador } from '../records/colaboradores.ts';
import { faixasComissao } from '../records/faixas-comissao.ts';
import { horariosTrabalho } from '../records/horarios-trabalho.ts';
import { parcelasSalario } from '../records/parcelas-salario.ts';
import { caixa, employ, gerente } from './colaboradores.ts';

/** Earns 5 % and bears the fees of card payments. */
export const vendedora = demoId('colaborador', 'vendedora');
/** Earns by ranges. */
export const atendente = demoId('colaborador', 'atendente');
/** Earns a share of all that the market sells. */
export const supervisora = demoId('colaborador', 'supervisora');
/** Has left, and can't log in. */
export const estoquista = demoId('colaborador', 'estoquista');

/** The market's staff beside its manager and cashier, and how each of them works and is paid. */
export function fillEquipe({ company, store }: DemoCompany): void {
  // Hashed once, outside the loop, so the four logins share one password and one hash.
  const senha = hashPassword('demo1234');
  for (const member of team(company)) {
    const address = { bairro: 'Jardim Alvorada', cidade: 'Campinas', estado: 'SP', cep: '13070110' };
    // The member's own fields are spread last and win over the shared address, as with the street
    // of the saleswoman. What neither gives falls back to the defaults of newColaborador.
    store.everything.insert(colaboradores, newColaborador({ usuario_id: demoOwner, ...address, ...member }));
    store.everything.insert(acessos, { id: member.id, senha, ultima_empresa_id: null });
    // The callback is asked about a permission's code and grants just these two.
    employ(company, member.id, (chave) => ['vendas:criar', 'produtos:listar'].includes(chave));
  }

  paySalary(company, gerente, [{ dia_pagamento: 5, valor_centavos: 380_000 }]);
  // The month's salary comes in two halves: 105,000 + 105,000 centavos are R$ 2,100.00.
  paySalary(company, caixa, [
    { dia_pagamento: 5, valor_centavos: 105_000 },
    { dia_pagamento: 20, valor_centavos: 105_000 },
  ]);
  // Due by week and weekday instead of by a day of the month. `ordem` is given to match the week,
  // where paySalary would otherwise number the two 1 and 2.
  paySalary(company, vendedora, [
    { ordem: 2, semana_no_mes: 2, dia_da_semana: 5, valor_centavos: 90_000 },
    { ordem: 4, semana_no_mes: 4, dia_da_semana: 5, valor_centavos: 90_000 },
  ]);
  paySalary(company, atendente, [{ valor_centavos: 12_000 }]);

  // The first range has its limit at 100,000 centavos, which is R$ 1,000.00. The last one has null
  // for a limit, so it also covers whatever lies above.
  const ranges = [
    { valor_limite_centavos: 100_000, percentual: 1 },
    { valor_limite_centavos: null, percentual: 3 },
  ];
  for (const range of ranges) company.insert(faixasComissao, { colaborador_id: atendente, ativo: true, ...range });

  setWorkingHours(company, gerente, '07:00', '16:00');
  setWorkingHours(company, caixa, '11:00', '20:00');
  setWorkingHours(company, vendedora, '08:00', '17:00');
}

/**
 * Only id, name and e-mail are required of a member, and newColaborador fills in the rest. It
 * needs the company because the profile picture is added there.
 */
function team(company: Records): (Pick<Colaborador, 'id' | 'nome' | 'email'> & Partial<Colaborador>)[] {
  // `salario` is in reais, unlike the instalments above, which are in centavos. A field that is
  // left out, such as `comissao` for those with another mode, stays at its default.
  return [
    {
      id: vendedora,
      nome: 'Luana Teixeira',
      nome_usuario: 'luana',
      email: 'luana@exemplo.com.br',
      cpf: '90010060510',
      telefone: '19991200418',
      rua: 'Rua dos Jacarandás, 88',
      url_imagem_perfil: addPicture(company, 'person', '#7c3aed', 'colaborador'),
      comissao: 5,
      repasse_taxa_pagamento: true,
      pagamento_periodicidade: 'semanal',
    },
    {
      id: atendente,
      nome: 'Diego Farias',
      nome_usuario: 'diego',
      email: 'diego@exemplo.com.br',
      telefone: '19991200533',
      modo_comissao: 'faixa',
      pagamento_periodicidade: 'diario',
    },
    {
      id: supervisora,
      nome: 'Marina Coelho',
      nome_usuario: 'marina',
      email: 'marina@exemplo.com.br',
      telefone: '19991200677',
      modo_comissao: 'faturamento_total',
      comissao_faturamento_total_percentual: 0.5,
      salario: 2900,
      dia_pagamento_salario: 5,
    },
    {
      id: estoquista,
      nome: 'Sérgio Pinto',
      nome_usuario: 'sergio',
      email: 'sergio@exemplo.com.br',
      telefone: '19991200891',
      bloqueado: true,
      motivo_bloqueio: 'Desligado da empresa',
      data_bloqueio: new Date().toISOString(),
      liberar_carteira: false,
    },
  ];
}

/**
 * Numbers the instalments from 1 in the order given, as entries() counts from 0. The instalment is
 * spread over the empty one, so an `ordem` of its own wins: the saleswoman's stay 2 and 4, while
 * the cashier's become 1 and 2.
 */
function paySalary(company: Records, colaborador_id: string, instalments: Partial<ParcelaSalario>[]): void {
  for (const [place, instalment] of instalments.entries()) {
    company.insert(parcelasSalario, { ...emptyParcelaSalario(place + 1), ...instalment, colaborador_id });
  }
}

/** From Monday to Saturday, with an hour for lunch. */
function setWorkingHours(company: Records, colaborador_id: string, entrada: string, saida: string): void {
  // Sunday gets a record too, inactive and with null for each time, so that a member has one for
  // each day in the list.
  for (const dia_semana of diasDaSemana) {
    const ativo = dia_semana !== 'domingo';
    const times = { entrada, saida, intervalo_inicio: '12:00', intervalo_fim: '13:00' };
    const none = { entrada: null, saida: null, intervalo_inicio: null, intervalo_fim: null };
    company.insert(horariosTrabalho, { colaborador_id, dia_semana, ativo, ...(ativo ? times : none) });
  }
}
