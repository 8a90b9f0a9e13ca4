import { useState } from 'react';
import { toast } from '../../shell/ui/toast.ts';
import { loadSale, resetSale, useCurrentSale } from '../current-sale.ts';
import { type PreVenda, saleOfPreVenda } from './pre-venda-record.ts';
import { listPreVendas, removePreVenda, savePreVenda, updatePreVenda } from './pre-vendas.ts';

/** What the cashier does with pre-sales. The cart is emptied only once the storage has taken it. */
export function usePreSales(onDone: () => void, onLoaded: () => void) {
  const sale = useCurrentSale();
  const [preVendas, setPreVendas] = useState(listPreVendas);

  function save(typedName: string) {
    const nome = typedName.trim();
    if (!nome) toast.error('Nome obrigatório', 'Digite um nome para a pré-venda.');
    else if (park(() => savePreVenda(nome, sale), 'Não foi possível salvar.')) {
      toast.success('Pré-venda salva!', `Você pode retornar a "${nome}" a qualquer momento`);
    }
  }

  function update({ id, nome }: PreVenda) {
    if (park(() => updatePreVenda(id, sale), 'Não foi possível atualizar.')) {
      toast.success('Pré-venda atualizada!', `"${nome}" foi atualizada com sucesso`);
    }
  }

  function park(write: () => void, failure: string): boolean {
    if (sale.items.length === 0) {
      toast.error('Carrinho vazio', 'Adicione produtos antes de salvar.');
      return false;
    }
    try {
      write();
    } catch {
      toast.error('Erro', failure);
      setPreVendas(listPreVendas());
      return false;
    }
    resetSale();
    onDone();
    return true;
  }

  function load(preVenda: PreVenda) {
    loadSale(saleOfPreVenda(preVenda));
    onLoaded();
    toast.success('Pré-venda carregada!', `"${preVenda.nome}" foi carregada no carrinho.`);
    onDone();
  }

  function remove({ id, nome }: PreVenda) {
    if (removePreVenda(id)) toast.success('Removida', `"${nome}" foi excluída.`);
    else toast.error('Erro', 'Não foi possível excluir.');
    setPreVendas(listPreVendas());
  }

  return { sale, preVendas, inUse: preVendas.find(({ id }) => id === sale.preVendaId), save, update, load, remove };
}
