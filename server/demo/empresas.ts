import type { Store } from '../frame/store.ts';
import { empresas, newEmpresa } from '../settings/records/empresas.ts';
import { demoOwner } from '../shell/demo/usuarios.ts';
import { demoId } from './demo-id.ts';

export const mercado = demoId('empresa', 'mercado');
export const bar = demoId('empresa', 'bar');

export function fillEmpresas({ everything }: Store): void {
  everything.insert(
    empresas,
    newEmpresa({
      id: mercado,
      usuario_id: demoOwner,
      nome: 'Mercado Três Ipês',
      cnpj: '90410827000166',
      inscricao_estadual: '110042490114',
      faturamento_mensal_centavos: 8_500_000,
      segmento: 'mercado',
      telefone: '+551932520141',
      email: 'contato@tresipes.exemplo.com.br',
      rua: 'Rua das Paineiras',
      numero: '214',
      endereco: 'Rua das Paineiras, 214',
      bairro: 'Jardim Alvorada',
      cidade: 'Campinas',
      cidade_id: '3509502',
      estado: 'SP',
      estado_id: '35',
      cep: '13070110',
      exibir_produtos_promocionais_home: true,
      juros_dia_percentual: 0.033,
      multa_percentual: 2,
      dias_carencia_atraso: 3,
    }),
  );
  everything.insert(
    empresas,
    newEmpresa({
      id: bar,
      usuario_id: demoOwner,
      nome: 'Tamarindo Bar e Cozinha',
      cnpj: '90773341000192',
      faturamento_mensal_centavos: 6_200_000,
      segmento: 'restaurante',
      telefone: '+551932520178',
      email: 'contato@tamarindo.exemplo.com.br',
      rua: 'Avenida do Mirante',
      numero: '88',
      endereco: 'Avenida do Mirante, 88',
      bairro: 'Vila Aurora',
      cidade: 'Campinas',
      cidade_id: '3509502',
      estado: 'SP',
      estado_id: '35',
      cep: '13024200',
      permitir_venda_estoque_zerado: true,
    }),
  );
}
