import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { toCentavos } from '../../../src/renderer/data/money.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { fornecedores } from '../../products/records/cadastros.ts';
import { produtos } from '../../products/records/produtos.ts';
import { timeOf } from '../../sales/demo/demo-sale.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { bensPatrimoniais, blankBem, type DadosBem } from '../records/bens-patrimoniais.ts';
import { noteStockMove } from '../stock-moves.ts';

/** The last delivery of each supplier, and a loss. The stock on the shelves holds them already. */
export function fillCompras({ company }: DemoCompany): void {
  const owner = { ownerId: demoOwner };
  const contact = { email: '', telefone: '', cnpj: '', vendedor: '', endereco: '', observacoes: '' };
  Object.entries(deliveries).forEach(([supplier, names], place) => {
    const fornecedor_id = company.insert(fornecedores, { ...contact, nome: supplier }).id;
    const time = timeOf(18 + place, 8);
    for (const { id, custo, estoque } of company.list(produtos, { where: { nome: names } })) {
      company.update(produtos, id, { fornecedor_id });
      noteStockMove(company.asOf(time.toISOString()), owner, {
        produto_id: id,
        tipo: 'entrada',
        quantidade: Math.ceil(estoque / 2),
        motivo: `Compra NF ${4180 + place * 317} · ${supplier}`,
        data_compra: todaySaoPaulo(time),
        custo_unitario_centavos: toCentavos(custo),
      });
    }
  });

  for (const { id: produto_id } of company.list(produtos, { where: { nome: 'Tomate Italiano' } })) {
    const loss = { produto_id, tipo: 'prejuizo', quantidade: 1.8, motivo: 'Amassados no transporte' } as const;
    noteStockMove(company.asOf(timeOf(17, 9).toISOString()), owner, loss);
  }
}

const deliveries = {
  'Sítio Orvalho da Serra': ['Banana Prata', 'Tomate Italiano', 'Maçã Gala', 'Alface Crespa'],
  'Cooperativa Terra Roxa do Vale': ['Batata Lavada', 'Cebola'],
  'Panificadora Trigo Manso': ['Pão de Forma 500 g', 'Pão de Queijo', 'Bolo de Fubá'],
  'Águas Pedra Cantante': ['Água Mineral 500 ml', 'Chá Mate 1,5 L'],
  'Bebidas Cinco Colinas': ['Refrigerante de Guaraná 2 L', 'Cerveja Pilsen Lata 350 ml', 'Suco de Uva Integral 1 L'],
  'Química Brisa Clara': ['Detergente Neutro 500 ml', 'Sabão em Pó 1 kg', 'Água Sanitária 1 L'],
  'Atacado Flor de Algodão': ['Papel Higiênico, 12 rolos', 'Sabonete 85 g', 'Creme Dental 90 g', 'Xampu 325 ml'],
};

export function fillBens({ company }: DemoCompany): void {
  for (const [nome, categoria, acquired, current, data_aquisicao, status] of assets) {
    const values = { valor_aquisicao_centavos: toCentavos(acquired), valor_atual_centavos: toCentavos(current) };
    company.insert(bensPatrimoniais, { ...blankBem, nome, categoria, ...values, data_aquisicao, status });
  }
}

/** What each cost and what it is worth, in reais. */
const assets: [string, DadosBem['categoria'], number, number, string, DadosBem['status']][] = [
  ['Moto de entregas', 'veiculo', 11_500, 7800, '2019-08-12', 'vendido'],
  ['Depósito dos fundos', 'imovel', 120_000, 158_000, '2020-03-02', 'ativo'],
  ['Balcão refrigerado', 'equipamento', 9800, 6500, '2022-05-17', 'ativo'],
  ['Furgão de entregas', 'veiculo', 68_000, 54_000, '2023-01-20', 'ativo'],
  ['Computador do caixa', 'tecnologia', 4200, 2900, '2024-10-01', 'ativo'],
];
