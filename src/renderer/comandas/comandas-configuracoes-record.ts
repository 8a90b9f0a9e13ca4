/** The company's settings for its comandas, as they are saved. */
export interface ComandasConfiguracoesPayload {
  /** A cover per person may be charged at closing. */
  habilitar_couvert: boolean;
  couvert_valor_centavos: number;
  habilitar_taxa_servico: boolean;
  taxa_servico_percentual: number;
  /** Ordered items go to the preparation stations. */
  enviar_para_cozinha: boolean;
  /** Guests may order from the table's public page; otherwise it shows the menu only. */
  pedidos_digital_habilitado: boolean;
  habilitar_brinde: boolean;
  /** The public page shows how far each line is. */
  mostrar_status_pedido_cliente: boolean;
  /** Printing the bill locks the comanda until the owner unlocks it. */
  travar_mesa_ao_imprimir: boolean;
}

/**
 * As read. An absent setting is off or 0, but the service fee is 10 percent,
 * and `enviar_para_cozinha` and `habilitar_brinde` are on.
 */
export interface ComandasConfiguracoes extends Partial<ComandasConfiguracoesPayload> {
  id: string | null;
  empresa_id: string | null;
  criado_em: string | null;
  atualizado_em: string | null;
}
