import { clientes } from '../customers/records/clientes.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { plainText } from '../frame/tables.ts';
import { unbilledCentavos } from './contract-sales.ts';
import { type Contrato, contratos, itensContrato, type StatusContrato, textosContrato } from './records/contratos.ts';

export function getContract(company: Records, id: string): Contrato {
  const contrato = company.first(contratos, { where: { id, excluido: false } });
  if (!contrato) throw new Refusal(404, 'NAO_ENCONTRADO', 'Contrato não encontrado.');
  return contrato;
}

/** One contract whole, with its customer as registered today. */
export function contractAnswer(company: Records, contrato: Contrato) {
  const { excluido, numero, ...fields } = contrato;
  const { texto_snapshot, observacoes, configuracoes_json } = company.get(textosContrato, contrato.id);
  return {
    ...fields,
    numero_contrato: String(numero),
    valor_a_faturar_centavos: unbilledCentavos(contrato),
    cliente: contrato.cliente_id ? customerAnswer(company, contrato.cliente_id) : null,
    texto_snapshot,
    observacoes,
    configuracoes_json,
    itens: contractItems(company, contrato.id).map(({ contrato_id, retencao, ...item }) => item),
  };
}

export function contractItems(company: Records, contrato_id: string) {
  return company.list(itensContrato, { where: { contrato_id } });
}

interface ContractFilter {
  search?: string;
  status?: string;
  tipo?: string;
  cliente_id?: string;
}

/** Newest first. Each word of the search stands in the number, the customer's name or the model's. */
export function listContracts(company: Records, { search, status, tipo, cliente_id }: ContractFilter) {
  const where = { status: (status || undefined) as StatusContrato | undefined, tipo, cliente_id };
  const found = company.list(contratos, { where, sort: '-numero' }).filter(({ excluido }) => !excluido);
  const ids = [...new Set(found.map((contrato) => contrato.cliente_id))].filter((id) => id !== null);
  const names = new Map(company.list(clientes, { where: { id: ids } }).map(({ id, nome }) => [id, nome]));
  const words = plainText(search).split(/\s+/).filter(Boolean);

  return found
    .map((contrato) => ({
      id: contrato.id,
      numero_contrato: String(contrato.numero),
      tipo: contrato.tipo,
      status: contrato.status,
      data_inicio: contrato.data_inicio,
      data_fim: contrato.data_fim,
      valor_caucao_centavos: contrato.valor_caucao_centavos,
      valor_total_centavos: contrato.valor_total_centavos,
      valor_a_faturar_centavos: unbilledCentavos(contrato),
      venda_id: contrato.venda_id,
      numero_venda: contrato.numero_venda,
      modelo_nome: contrato.modelo_nome,
      cliente_nome: names.get(contrato.cliente_id ?? '') ?? null,
    }))
    .filter((row) => {
      if (words.length === 0) return true;
      const text = plainText([row.numero_contrato, row.cliente_nome, row.modelo_nome].join('\n'));
      return words.every((word) => text.includes(word));
    });
}

function customerAnswer(company: Records, cliente_id: string) {
  const cliente = company.find(clientes, cliente_id);
  if (!cliente) return null;
  const { id, nome, cpf, cnpj, telefone, email, endereco, numero_endereco, complemento_endereco } = cliente;
  const { ponto_referencia, bairro, cidade, estado, cep } = cliente;
  return {
    ...{ id, nome, cpf: cpf || cnpj, telefone, email, endereco, numero_endereco, complemento_endereco },
    ...{ ponto_referencia, bairro, cidade, estado, cep },
  };
}
