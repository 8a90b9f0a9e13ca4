/*
 * Lets a store's customers sign up, log in, recover a password and look after their profile,
 * addresses, cards and last orders. The store comes from the slug in the path and the customer
 * from the session in the request, so the personal routes take no customer id from the caller.
 * Signing up and recovering each take two steps, a code being asked for and then sent back. The
 * routes that open a session answer with a token, the customer and the addresses, and changes to
 * an address return the whole list anew.
 */
import { onlyDigits } from '../../../src/renderer/data/digits.ts';
import { isValidCpfCnpjOrEmpty } from '../../../src/renderer/data/valid-document.ts';
import { maskDeliveryPhone } from '../../../src/renderer/delivery/storefront/rules/delivery-input-rules.ts';
import { keepMainAddress } from '../../customers/main-address.ts';
import { type Cliente, clientes } from '../../customers/records/clientes.ts';
import { enderecosClientes } from '../../customers/records/clientes-listas.ts';
import { demandTexts } from '../../frame/demand-texts.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Call, Resource } from '../../frame/resource.ts';
import {
  beginRecovery,
  beginSignUp,
  confirmSignUp,
  demandOwnPhone,
  repeatSignUpCode,
  resetPassword,
  signIn,
} from '../customer-accounts.ts';
import { closeAllSessions, closeCustomerSession, customerOf, openCustomerSession } from '../customer-session.ts';
import { type Loja, lojaAt } from '../loja.ts';
import { unitsOf } from '../order-lines.ts';
import { cartoesDelivery } from '../records/contas-delivery.ts';
import { pedidosDelivery } from '../records/pedidos-delivery.ts';

const LAST_ORDERS = 5;

/** The accounts of a store's customers. */
export const deliveryPublicoAuthResource: Resource = ({ publicRoutes, store }) => {
  const auth = '/delivery/publico/:slug/auth';
  const lojaOf = ({ params }: Pick<Call<'/:slug'>, 'params'>) => lojaAt(store, params.slug);
  // The personal routes begin here. The session is looked up within the store of the path, and
  // what they read or write is then tied to the id of the customer found.
  const signedIn = (call: Pick<Call<'/:slug'>, 'params' | 'request'>) => {
    const loja = lojaOf(call);
    return { loja, company: loja.company, cliente: customerOf(loja, call.request) };
  };

  // Answers with a message alone. The session is opened by confirmar-cadastro, once the code has
  // been sent back.
  publicRoutes
    .withBody<{ nome: string; telefone: string; senha: string }>()
    .post(`${auth}/cadastro`, (call) => ({ mensagem: beginSignUp(lojaOf(call), call.body) }));

  publicRoutes.withBody<{ telefone: string }>().post(`${auth}/solicitar-codigo-cadastro`, (call) => ({
    mensagem: repeatSignUpCode(lojaOf(call), call.body.telefone),
  }));

  publicRoutes.withBody<{ telefone: string; codigo: string }>().post(`${auth}/confirmar-cadastro`, (call) => {
    const loja = lojaOf(call);
    return newSession(loja, confirmSignUp(loja, call.body));
  });

  publicRoutes.withBody<{ telefone: string; senha: string }>().post(`${auth}/login`, (call) => {
    const loja = lojaOf(call);
    return newSession(loja, signIn(loja, call.body));
  });

  publicRoutes.withBody<{ telefone: string }>().post(`${auth}/solicitar-codigo-recuperacao`, (call) => ({
    mensagem: beginRecovery(lojaOf(call), call.body.telefone),
  }));

  publicRoutes
    .withBody<{ telefone: string; codigo: string; nova_senha: string }>()
    .post(`${auth}/redefinir-senha`, (call) => {
      const loja = lojaOf(call);
      // A new password ends the customer's sessions on all devices. No new one is opened here: the
      // customer has to log in again.
      closeAllSessions(loja, resetPassword(loja, call.body).id);
      return { mensagem: 'Senha alterada. Entre com a nova senha.' };
    });

  publicRoutes.post(`${auth}/logout`, (call) => closeCustomerSession(lojaOf(call), call.request));

  publicRoutes.get(`${auth}/me`, (call) => {
    const { company, cliente } = signedIn(call);
    return sessionOf(company, cliente);
  });

  // The name, the document and the phone are checked before anything is written. The phone is not
  // among the changes, so this route cannot replace it.
  publicRoutes
    .withBody<{ nome: string; telefone: string; email: string; cpf: string }>()
    .patch(`${auth}/perfil`, (call) => {
      const { company, cliente } = signedIn(call);
      demandTexts(call.body, { nome: 100, telefone: 30, email: 200, cpf: 30 });
      const { nome, telefone, email, cpf } = call.body;
      if (!nome?.trim()) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe seu nome.');
      if (!isValidCpfCnpjOrEmpty(cpf ?? '')) throw new Refusal(400, 'DADOS_INVALIDOS', 'CPF ou CNPJ inválido.');
      demandOwnPhone(cliente, telefone);
      // With 14 digits the number goes to cnpj and cpf is left alone. Otherwise it goes to cpf and
      // cnpj is left alone; an empty field clears cpf to null.
      const document = onlyDigits(cpf);
      const changes = {
        nome: nome.trim(),
        email: email?.trim() || null,
        // Someone who types a company's number for one order stays the person of the other.
        ...(document.length === 14 ? { cnpj: document } : { cpf: document || null }),
      };
      return { cliente: customerAnswer(company.update(clientes, cliente.id, changes)) };
    });

  publicRoutes.get(`${auth}/cartoes`, (call) => {
    const { company, cliente } = signedIn(call);
    const cards = company.list(cartoesDelivery, { where: { cliente_id: cliente.id } });
    return {
      cartoes: cards.map(({ id, bandeira, ultimos_4, holder_name, principal }) => {
        // The fields are picked one by one, so a field added to the card record does not reach the
        // browser by itself.
        return { id, bandeira, ultimos_4, holder_name, principal };
      }),
    };
  });

  publicRoutes.get(`${auth}/ultimos-pedidos`, (call) => {
    const { company, cliente } = signedIn(call);
    const orders = company.list(pedidosDelivery, { where: { cliente_id: cliente.id }, sort: '-criado_em' });
    // Sorted newest first, so the slice takes the latest five. The lines carry what was chosen,
    // without prices.
    return {
      pedidos: orders.slice(0, LAST_ORDERS).map(({ id, numero_pedido, itens }) => ({
        id,
        numero_pedido,
        itens: itens.map(({ produto_id, produto_combo_id, descricao, quantidade, observacao, componentes }) => ({
          produto_id,
          ...(produto_combo_id && { produto_combo_id }),
          nome: descricao,
          quantidade,
          observacao,
          componentes: unitsOf(componentes).map(({ grupo_produto_id, grupo_id, componente_id }) => {
            return { grupo_produto_id, grupo_id, componente_id };
          }),
        })),
      })),
    };
  });

  publicRoutes.withBody<AddressBody>().post(`${auth}/enderecos`, (call) => {
    const { company, cliente } = signedIn(call);
    // cliente_id is set after the fields of the form, so the address belongs to the customer of
    // the session.
    const added = company.insert(enderecosClientes, { ...addressFields(call.body), cliente_id: cliente.id });
    keepMainAddress(company, cliente.id, added);
    // The list is read again after keepMainAddress, so that it shows which address is the main one
    // now.
    return { enderecos: addressesOf(company, cliente) };
  });

  publicRoutes.withBody<AddressBody>().put(`${auth}/enderecos/:id`, (call) => {
    const { company, cliente } = signedIn(call);
    // Ownership is checked before the update. The form replaces the whole address: an optional
    // field it leaves out becomes null.
    const { id } = ownAddress(company, cliente, call.params.id);
    keepMainAddress(company, cliente.id, company.update(enderecosClientes, id, addressFields(call.body)));
    return { enderecos: addressesOf(company, cliente) };
  });

  publicRoutes.delete(`${auth}/enderecos/:id`, (call) => {
    const { company, cliente } = signedIn(call);
    company.remove(enderecosClientes, ownAddress(company, cliente, call.params.id).id);
    // Runs after the removal, with no address to prefer, so it works on those that are left.
    keepMainAddress(company, cliente.id);
    return { enderecos: addressesOf(company, cliente) };
  });
};

function newSession(loja: Loja, cliente: Cliente) {
  return { token: openCustomerSession(loja, cliente.id), ...sessionOf(loja.company, cliente) };
}

function sessionOf(company: Records, cliente: Cliente) {
  return { cliente: customerAnswer(cliente), enderecos: addressesOf(company, cliente) };
}

/**
 * Turns a customer record into what the store page may see. Missing texts become '' for the form
 * fields, and the single document field shows the CPF if there is one, otherwise the CNPJ.
 */
function customerAnswer({ id, nome, telefone, email, cpf, cnpj, ...cliente }: Cliente) {
  return {
    id,
    nome,
    telefone: maskDeliveryPhone(telefone ?? ''),
    email: email ?? '',
    cpf: cpf ?? cnpj ?? '',
    permitir_fiado_links_publicos: cliente.permitir_fiado_links_publicos,
    saldo_credito_centavos: cliente.saldo_credito_centavos,
  };
}

/** The main one first. */
function addressesOf(company: Records, { id: cliente_id }: Cliente) {
  // Number turns the flag into 1 or 0, so the main address sorts ahead of the others, which keep
  // the sequence they were listed in.
  return company
    .list(enderecosClientes, { where: { cliente_id } })
    .sort((one, other) => Number(other.principal) - Number(one.principal))
    .map((address) => ({
      id: address.id,
      endereco: address.endereco,
      numero: address.numero ?? '',
      complemento: address.complemento ?? '',
      ponto_referencia: address.ponto_referencia ?? '',
      tipo_favorito: address.tipo_favorito ?? '',
      bairro: address.bairro ?? '',
      cidade: address.cidade ?? '',
      estado: address.estado ?? '',
      cep: address.cep ?? '',
      principal: Boolean(address.principal),
    }));
}

/**
 * An address that does not exist and one that belongs to someone else get the same 404, so the
 * answer does not tell them apart.
 */
function ownAddress(company: Records, cliente: Cliente, id: string) {
  const address = company.find(enderecosClientes, id);
  if (address?.cliente_id === cliente.id) return address;
  throw new Refusal(404, 'NAO_ENCONTRADO', 'Endereço não encontrado.');
}

/**
 * Builds the record from named fields, so anything else in the body is dropped. The street is the
 * one field that must not be blank; empty optional ones are stored as null, and addressesOf turns
 * them back into ''. The postcode keeps its digits alone: '12345-678' becomes '12345678'.
 */
function addressFields(body: AddressBody) {
  demandTexts(body, {
    ...{ endereco: 200, numero: 30, complemento: 200, ponto_referencia: 200, tipo_favorito: 100 },
    ...{ bairro: 100, cidade: 100, estado: 100, cep: 30 },
  });
  if (!body.endereco?.trim()) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe a rua.');
  return {
    endereco: body.endereco.trim(),
    numero: body.numero || null,
    complemento: body.complemento || null,
    ponto_referencia: body.ponto_referencia || null,
    tipo_favorito: body.tipo_favorito || null,
    bairro: body.bairro || null,
    cidade: body.cidade || null,
    estado: body.estado || null,
    cep: onlyDigits(body.cep) || null,
    principal: Boolean(body.principal),
  };
}

/**
 * Shared by adding and changing an address. It has no cliente_id, as the owner is the customer of
 * the session.
 */
interface AddressBody {
  endereco: string;
  numero?: string;
  complemento?: string;
  ponto_referencia?: string;
  tipo_favorito?: string;
  bairro?: string;
  cidade?: string;
  estado?: string;
  cep?: string;
  principal?: boolean;
}
