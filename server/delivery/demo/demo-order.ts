import {
  optionsExtraCentavos,
  priceWithPromotion,
} from '../../../src/renderer/delivery/storefront/rules/store-price-rules.ts';
import { deliveryMenu, type MenuProduct } from '../delivery-menu.ts';
import type { Loja } from '../loja.ts';
import type { OrderedLine } from '../order-lines.ts';
import type { OrderForm } from '../order-making.ts';
import { deliveryPaymentMethods } from '../payment-methods.ts';

/** What a neighbour sends who wants these products, by name, with the first options that do, and pays at the door. */
export function demoOrder(
  loja: Loja,
  basket: Readonly<Record<string, number>>,
  who: { nome: string; telefone: string | null },
): OrderForm {
  const menu = deliveryMenu(loja).produtos;
  const itens = Object.entries(basket).flatMap(([nome, quantidade]) =>
    menu.filter((product) => product.nome === nome).map((product) => orderedLine(product, quantidade)),
  );
  const subtotal = itens.reduce((sum, line) => sum + line.quantidade * line.preco_unitario_centavos, 0);
  return {
    tipo_entrega: 'entrega',
    cliente_nome: who.nome,
    cliente_telefone: who.telefone ?? '',
    cliente_endereco: 'Rua dos Jacarandás',
    endereco_numero: '52',
    endereco_bairro: 'Vila Aurora',
    endereco_cidade: loja.empresa.cidade,
    endereco_estado: loja.empresa.estado,
    endereco_cep: '13024210',
    forma_pagamento_id: deliveryPaymentMethods(loja.company).find(({ codigo }) => codigo === 'pix')?.id ?? '',
    itens,
    total_centavos: subtotal + loja.settings.taxa_entrega_fixa_centavos,
  };
}

function orderedLine(product: MenuProduct, quantidade: number): OrderedLine {
  const componentes = product.grupos_componentes.flatMap((group) =>
    group.componentes.slice(0, group.minimo_escolhas).map((option) => ({
      grupo_produto_id: group.id,
      componente_id: option.id,
      preco_adicional_centavos: option.preco_adicional_centavos,
    })),
  );
  const extra = optionsExtraCentavos(componentes, product.grupos_componentes);
  return {
    produto_id: product.id,
    quantidade,
    preco_unitario_centavos: priceWithPromotion(product).preco + extra,
    componentes,
  };
}
