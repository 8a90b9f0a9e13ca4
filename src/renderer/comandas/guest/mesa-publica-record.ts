import { isLodgingSegment } from '../../data/company/segment-wording.ts';
import type { ChoiceRules } from '../../products/grupo-componentes-record.ts';
import type { ComandaItemComponente } from '../comanda-record.ts';

/** A table as its guests see it. */
export interface MesaPublica {
  mesa: MesaDoCliente;
  /** The open ones; none for who lacks the table's PIN. */
  comandas: ComandaDaMesa[];
}

export interface MesaDoCliente {
  numero: string;
  nome: string | null;
  nome_fantasia: string | null;
  empresa_nome: string | null;
  segmento: string;
  /** Without it the page is a menu to read. */
  pedidos_digital_habilitado: boolean;
  codigo_acesso_requerido: boolean;
  mostrar_status_pedido_cliente: boolean;
}

interface ComandaHeading {
  id: string;
  numero: string;
  cliente_nome: string | null;
  /** ISO. */
  data_abertura: string;
}

export interface ComandaDaMesa extends ComandaHeading {
  total_andamento_centavos: number;
}

export interface ComandaPublica extends ComandaHeading {
  /** With cover and service fee, once a part of it is paid. */
  total_centavos: number;
  itens: ComandaPublicaItem[];
}

export interface ComandaPublicaItem {
  id: string;
  descricao: string;
  url_imagem: string | null;
  /** Null for what no station makes. */
  status: string | null;
  observacoes: string | null;
  quantidade: number;
  total_centavos: number;
}

export interface CardapioPublicoProduto {
  id: string;
  nome: string;
  descricao: string | null;
  preco_centavos: number;
  url_imagem: string | null;
  categoria: string;
  grupos_componentes: CardapioPublicoGrupo[];
}

export interface CardapioPublicoGrupo extends ChoiceRules {
  grupo_nome: string;
  componentes: CardapioPublicoOpcao[];
}

export interface CardapioPublicoOpcao {
  id: string;
  nome: string;
  preco_adicional_centavos: number | null;
}

export interface PedidoMesaPublica {
  itens: PedidoMesaPublicaItem[];
}

export interface PedidoMesaPublicaItem {
  produto_id: string;
  descricao: string;
  quantidade: number;
  /** Options included. */
  valor_unitario_centavos: number;
  componentes: ComandaItemComponente[];
}

export function companyName({ nome_fantasia, empresa_nome }: MesaDoCliente): string {
  return nome_fantasia || empresa_nome || 'Restaurante';
}

export function tableName({ nome, numero }: MesaDoCliente): string {
  return nome || `Mesa ${numero}`;
}

export function staffWord({ segmento }: MesaDoCliente): string {
  return isLodgingSegment(segmento) ? 'atendente' : 'garçom';
}

/** A menu that is only read is open to anyone. */
export function asksForPin(mesa: MesaDoCliente): boolean {
  return mesa.pedidos_digital_habilitado && mesa.codigo_acesso_requerido;
}
