/*
 * Holds the quantity, the note and the chosen options of one product while its sheet is mounted,
 * and keeps a group from going over its maximum.
 */
import { useState } from 'react';
import { toast } from '../../../shell/ui/toast.ts';
import type { StorefrontOption, StorefrontOptionGroup } from '../api/public-store-record.ts';
import { type ChosenOptions, isFull, withOption, withoutOption } from './chosen-options.ts';

/** What a customer chooses before a product goes into the bag. */
export function useProductSheet() {
  const [quantidade, setQuantidade] = useState(1);
  const [observacoes, setObservacoes] = useState('');
  const [componentes, setComponentes] = useState<ChosenOptions>([]);

  function adicionarComponente(group: StorefrontOptionGroup, option: StorefrontOption) {
    // A full group refuses the option and says why, and the list stays as it was. Nothing chosen
    // earlier is pushed out to make room.
    if (isFull(componentes, group)) {
      toast.error('Limite atingido', `${group.nome} permite no maximo ${group.maximo_escolhas} opcao(oes).`);
      return;
    }
    setComponentes(withOption(componentes, group, option));
  }

  function removerComponente(group: StorefrontOptionGroup, option: StorefrontOption) {
    setComponentes(withoutOption(componentes, group, option));
  }

  return {
    quantidade,
    setQuantidade,
    observacoes,
    setObservacoes,
    componentes,
    adicionarComponente,
    removerComponente,
  };
}
