import type { DemoCompany } from '../../demo/business.ts';
import { demoId } from '../../demo/demo-id.ts';
import type { Records } from '../../frame/records.ts';
import { type ModeloContrato, modelosContrato } from '../records/modelos-contrato.ts';

export const RENTAL_MODEL = 'Locação de trajes a rigor';
export const SERVICE_MODEL = 'Confecção e ajuste sob medida';

export function fillModelos({ company }: DemoCompany): void {
  for (const modelo of models) {
    const id = demoModelo(company, modelo.nome);
    company.insert(modelosContrato, { ...modelo, id, texto_template: modelo.texto_template.trim() });
  }
}

export function demoModelo({ companyId }: Records, nome: string): string {
  return demoId('modelo', `${companyId} ${nome}`);
}

type Model = Pick<ModeloContrato, 'nome' | 'tipo' | 'descricao' | 'texto_template' | 'ativo'>;

const models: Model[] = [
  {
    nome: RENTAL_MODEL,
    tipo: 'locacao',
    descricao: 'Ternos, vestidos e complementos para festas e formaturas',
    ativo: true,
    texto_template: `
LOCADORA: {{empresa_nome_exibicao}}, CNPJ {{empresa_cnpj}}.
LOCATÁRIO(A): {{cliente_nome}}, CPF {{cliente_cpf}}, residente em {{cliente_endereco}}.

1. OBJETO. A locadora cede ao locatário, para uso pessoal e por prazo certo, as peças abaixo, provadas e aprovadas por ele:
{{itens_contrato}}

2. PRAZO. As peças são retiradas em {{data_evento}} e devolvidas até {{data_devolucao}}, no horário de funcionamento da loja.

3. PREÇO. O valor da locação é de {{valor_locacao}}, já descontados {{valor_desconto}}. A caução de {{caucao}} faz parte desse valor e garante a reserva das peças.

4. AJUSTES. Barras e ajustes são feitos somente pela locadora, até dois dias antes da retirada. O locatário não lava, não passa e não altera as peças.

5. ATRASO. Cada dia de atraso na devolução custa 20% do valor da locação, sem prejuízo da reserva de outros clientes.

6. DANOS E PERDA. Manchas permanentes, rasgos e queimaduras são cobrados pelo valor do conserto. A peça perdida ou inutilizada é cobrada pelo valor de reposição.

7. DESISTÊNCIA. Avisada com mais de quinze dias de antecedência, a desistência dá direito a crédito no valor da caução. Depois disso, a caução fica com a locadora.

8. FORO. As partes elegem o foro da comarca da loja para resolver qualquer questão deste contrato.`,
  },
  {
    nome: SERVICE_MODEL,
    tipo: 'servico',
    descricao: 'Peças feitas ou reformadas no ateliê',
    ativo: true,
    texto_template: `
CONTRATADA: {{empresa_nome_exibicao}}, CNPJ {{empresa_cnpj}}.
CONTRATANTE: {{cliente_nome}}, CPF {{cliente_cpf}}, telefone {{cliente_telefone}}.

1. SERVIÇO. A contratada executa no seu ateliê:
{{itens_contrato}}

2. PROVAS. O preço inclui até três provas, marcadas com antecedência. A entrega está prevista para {{data_devolucao}}.

3. PREÇO. O serviço custa {{valor_locacao}}, dos quais {{caucao}} são pagos como sinal.`,
  },
  {
    nome: 'Locação de trajes (texto antigo)',
    tipo: 'locacao',
    descricao: null,
    ativo: false,
    texto_template: `
{{cliente_nome}} retira as peças em {{data_evento}} e se compromete a devolvê-las em {{data_devolucao}}.

{{itens_contrato}}`,
  },
];
