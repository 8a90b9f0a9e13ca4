/*
 * Defines the ready-made select fields for categories, brands, locations, suppliers and
 * preparation stations. Each one reads its list with `useQuery` and hands `RegistrySelect` that
 * list, a form dialog, and a registry with the delete call, the query key to refresh and the
 * Portuguese texts. Selecting, clearing, editing and deleting then happen in `RegistrySelect`. The
 * caller's props are spread after the default placeholder, so a form can replace it, but before
 * the list, dialog and registry.
 */
import { useQuery } from '@tanstack/react-query';
import { useOfflineMode } from '../../data/offline-mode.ts';
import type { TipoCategoria } from '../cadastros-record.ts';
import { categoriasKey, categoriasQuery, excluirCategoria } from '../categorias.ts';
import { estacoesPreparoKey, estacoesPreparoQuery, excluirEstacaoPreparo } from '../estacoes-preparo.ts';
import { excluirFornecedor, fornecedoresQuery } from '../fornecedores.ts';
import { excluirLocalizacao, localizacoesQuery } from '../localizacoes.ts';
import { excluirMarca, marcasQuery } from '../marcas.ts';
import { BrandFormDialog } from './brand-form-dialog.tsx';
import { CategoryFormDialog } from './category-form-dialog.tsx';
import { LocationFormDialog } from './location-form-dialog.tsx';
import { PrepStationFormDialog } from './prep-station-form-dialog.tsx';
import { type RegistryFieldProps, RegistrySelect } from './registry-select.tsx';
import { SupplierFormDialog } from './supplier-form-dialog.tsx';

/**
 * `tipo` is taken out of the field props because it serves two other places: it picks the list to
 * read, and it is handed to the dialog so that a category created here gets the same type. The key
 * refreshed after a deletion is the same for whichever type.
 */
export function CategorySelect({ tipo = 'produto', ...field }: RegistryFieldProps & { tipo?: TipoCategoria }) {
  return (
    <RegistrySelect
      placeholder="Selecione uma categoria..."
      {...field}
      list={useQuery(categoriasQuery(tipo))}
      dialog={(props, categoria) => <CategoryFormDialog {...props} tipo={tipo} categoria={categoria} />}
      registry={{
        // The field stores the id and shows `descricao`, the column that holds a category's name.
        option: ({ id, descricao }) => ({ value: id, label: descricao }),
        remove: excluirCategoria,
        listKey: categoriasKey,
        texts: {
          name: 'Categoria',
          create: 'Nova Categoria',
          deleteTitle: 'Excluir Categoria',
          deleteQuestion: sureToDelete('a categoria'),
          deleted: 'Categoria excluída com sucesso!',
          notDeleted: 'Erro ao excluir categoria',
        },
      }}
    />
  );
}

/**
 * Has no `keepsChoice`, so the brand is optional: it can be cleared, and deleting the chosen one
 * empties the field.
 */
export function BrandSelect(field: RegistryFieldProps) {
  return (
    <RegistrySelect
      placeholder="Selecione uma marca..."
      {...field}
      list={useQuery(marcasQuery())}
      dialog={(props, marca) => <BrandFormDialog {...props} marca={marca} />}
      registry={{
        // Brands, like categories, are named by `descricao`; the other registries here use `nome`.
        option: ({ id, descricao }) => ({ value: id, label: descricao }),
        remove: excluirMarca,
        listKey: marcasQuery().queryKey,
        texts: {
          name: 'Marca',
          create: 'Nova Marca',
          deleteTitle: 'Excluir Marca',
          deleteQuestion: sureToDelete('a marca'),
          deleted: 'Marca excluída com sucesso!',
          notDeleted: 'Erro ao excluir marca',
        },
      }}
    />
  );
}

/**
 * Optional like the brand. A location created from here is not chosen by itself, as that happens
 * only with `keepsChoice`.
 */
export function LocationSelect(field: RegistryFieldProps) {
  return (
    <RegistrySelect
      placeholder="Selecione a localização..."
      {...field}
      list={useQuery(localizacoesQuery())}
      dialog={(props, localizacao) => <LocationFormDialog {...props} localizacao={localizacao} />}
      registry={{
        // The label is `nome`; a location's `descricao` is a separate optional text and is not
        // shown here.
        option: ({ id, nome }) => ({ value: id, label: nome }),
        remove: excluirLocalizacao,
        listKey: localizacoesQuery().queryKey,
        texts: {
          name: 'Localização',
          create: 'Nova Localização',
          deleteTitle: 'Excluir Localização',
          deleteQuestion: sureToDelete('a localização'),
          deleted: 'Localização excluída com sucesso!',
          notDeleted: 'Erro ao excluir localização',
        },
      }}
    />
  );
}

/**
 * Optional too, so a deleted supplier leaves the field empty instead of being replaced by another.
 */
export function SupplierSelect(field: RegistryFieldProps) {
  return (
    <RegistrySelect
      placeholder="Selecione o fornecedor..."
      {...field}
      list={useQuery(fornecedoresQuery())}
      dialog={(props, fornecedor) => <SupplierFormDialog {...props} fornecedor={fornecedor} />}
      registry={{
        // The label also fills the question asked before a deletion, so the user sees the
        // supplier's name there and not its id.
        option: ({ id, nome }) => ({ value: id, label: nome }),
        remove: excluirFornecedor,
        listKey: fornecedoresQuery().queryKey,
        texts: {
          name: 'Fornecedor',
          create: 'Novo Fornecedor',
          deleteTitle: 'Excluir Fornecedor',
          deleteQuestion: sureToDelete('o fornecedor'),
          deleted: 'Fornecedor excluído com sucesso!',
          notDeleted: 'Erro ao excluir fornecedor',
        },
      }}
    />
  );
}

/** Its value is the station's `codigo`. */
export function PrepStationSelect(field: RegistryFieldProps) {
  // In offline mode the field is locked: a station can still be chosen, but not created, edited or
  // deleted. `useOfflineMode` and `useQuery` are hooks called inside the JSX, which works because
  // they run on each render, in the same order.
  return (
    <RegistrySelect
      placeholder="Selecione a estação..."
      {...field}
      list={useQuery(estacoesPreparoQuery(true))}
      locked={useOfflineMode()}
      dialog={(props, estacao) => <PrepStationFormDialog {...props} estacao={estacao} />}
      registry={{
        // Unlike the other selects, the stored value is not the id. Deleting still goes by the
        // row's id, so the rows must carry both.
        option: ({ codigo, nome }) => ({ value: codigo, label: nome }),
        remove: excluirEstacaoPreparo,
        listKey: estacoesPreparoKey,
        keepsChoice: true,
        texts: {
          name: 'Estação',
          create: 'Nova Estação',
          deleteTitle: 'Excluir Estação de Preparo',
          deleteQuestion: sureToDelete('a estação', 'Produtos que usam essa estação precisam ser reatribuídos antes. '),
          deleted: 'Estação de preparo excluída com sucesso!',
          notDeleted: 'Erro ao excluir estação de preparo',
        },
      }}
    />
  );
}

/**
 * Returns a function because the name is known only once a record is picked for deletion.
 * `sureToDelete('a marca')('X')` gives: Tem certeza que deseja excluir a marca "X"? Esta ação não
 * pode ser desfeita. A warning is joined directly to the last sentence, so it has to end with a
 * space.
 */
function sureToDelete(what: string, warning = '') {
  return (name: string) =>
    `Tem certeza que deseja excluir ${what} "${name}"? ${warning}Esta ação não pode ser desfeita.`;
}
