import { useState } from 'react';
import { formatCentavos } from '../../../data/money.ts';
import type { StorefrontCombo } from '../api/public-store-record.ts';
import type { StorefrontBag } from '../page/storefront-state.ts';
import { ProductSheet } from './product-sheet.tsx';

interface ComboDetailSheetProps {
  combo: StorefrontCombo;
  onClose: () => void;
  onAdicionarAoCarrinho: StorefrontBag['addComboToBag'];
}

/** Mount it once per opening. */
export function ComboDetailSheet({ combo, onClose, onAdicionarAoCarrinho }: ComboDetailSheetProps) {
  const [quantidade, setQuantidade] = useState(1);
  const [observacoes, setObservacoes] = useState('');

  function add() {
    onAdicionarAoCarrinho(combo, quantidade, observacoes);
    onClose();
  }

  return (
    <ProductSheet
      nome={combo.nome}
      descricao={combo.descricao}
      urlImagem={combo.url_imagem}
      selo="Combo"
      precoTexto={<span className="money font-semibold">{formatCentavos(combo.preco_centavos)}</span>}
      quantidade={quantidade}
      observacoes={observacoes}
      totalCentavos={combo.preco_centavos * quantidade}
      onFechar={onClose}
      onQuantidade={setQuantidade}
      onObservacoes={setObservacoes}
      onAdicionar={add}
    />
  );
}
