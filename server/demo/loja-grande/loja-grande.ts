import type { Store } from '../../frame/store.ts';
import { empresas, newEmpresa } from '../../settings/records/empresas.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { gerente } from '../../staff/demo/colaboradores.ts';
import { colaboradorEmpresas, colaboradorPermissoes } from '../../staff/records/colaboradores.ts';
import { permissoes } from '../../staff/records/permissoes.ts';
import { demoId } from '../demo-id.ts';
import { fillClientes } from './clientes.ts';
import { fillProdutos } from './produtos.ts';
import { fillVendas } from './vendas.ts';

export const lojaGrande = demoId('empresa', 'loja-grande');

/** A third company of the demonstration's owner, as large as real ones grow: for seeing how fast everything still is. */
export const lojaGrandeParts: Record<string, (store: Store) => void> = {
  lojaGrande: fillEmpresa,
  lojaGrandeProdutos: (store) => fillProdutos(store.company(lojaGrande)),
  lojaGrandeClientes: (store) => fillClientes(store.company(lojaGrande)),
  lojaGrandeVendas: (store) => fillVendas(store.company(lojaGrande)),
};

function fillEmpresa(store: Store): void {
  store.everything.insert(
    empresas,
    newEmpresa({
      id: lojaGrande,
      usuario_id: demoOwner,
      nome: 'Supermercado Paineira Alta',
      cnpj: '91553048000182',
      faturamento_mensal_centavos: 21_000_000,
      segmento: 'mercado',
      telefone: '+551932520193',
      email: 'contato@paineiraalta.exemplo.com.br',
      rua: 'Avenida dos Jequitibás',
      numero: '1500',
      endereco: 'Avenida dos Jequitibás, 1500',
      bairro: 'Jardim Alvorada',
      cidade: 'Campinas',
      cidade_id: '3509502',
      estado: 'SP',
      estado_id: '35',
      cep: '13070110',
      permitir_venda_estoque_zerado: true,
      juros_dia_percentual: 0.033,
      multa_percentual: 2,
      dias_carencia_atraso: 3,
    }),
  );
  const company = store.company(lojaGrande);
  company.insert(colaboradorEmpresas, { colaborador_id: gerente });
  for (const { id } of permissoes) company.insert(colaboradorPermissoes, { colaborador_id: gerente, permissao_id: id });
}
