import { once } from '../../frame/offline-changes.ts';
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { demandOwnerPassword, type OwnerConsent } from '../../shell/owner-password.ts';
import { type MoveBody, moveContract, type RemovalBody, removeContract } from '../contract-moves.ts';
import { contractAnswer, getContract, listContracts } from '../contract-reader.ts';
import { type ContractBody, createContract, editContract } from '../contract-saving.ts';

export const contratosResource: Resource = ({ routes, store: { everything } }) => {
  routes.get('/contratos', ({ caller, company, query }) => {
    caller.demandPermission('contratos:listar');
    return listContracts(company, query);
  });

  routes.get('/contratos/:id', ({ caller, company, params }) => {
    caller.demandPermission('contratos:listar');
    return contractAnswer(company, getContract(company, params.id));
  });

  routes.withBody<ContractBody>().post('/contratos', (call) => {
    call.caller.demandPermission('contratos:listar');
    return contractAnswer(call.company, createContract(call, call.body));
  });

  routes.withBody<ContractBody>().patch('/contratos/:id', (call) => {
    call.caller.demandPermission('contratos:listar');
    return once(call, call.body.offline_id, () =>
      contractAnswer(call.company, editContract(call, call.params.id, call.body, ownerCheck(call))),
    );
  });

  routes.withBody<MoveBody>().patch('/contratos/:id/status', (call) => {
    const { caller, company, params, body } = call;
    caller.demandPermission('contratos:listar');
    return contractAnswer(company, moveContract(call, getContract(company, params.id), body));
  });

  routes.withBody<RemovalBody>().delete('/contratos/:id', (call) => {
    call.caller.demandPermission('contratos:listar');
    removeContract(call, getContract(call.company, call.params.id), call.body, ownerCheck(call));
  });

  function ownerCheck({ caller, body }: LoggedInCall & { body: Partial<OwnerConsent> }) {
    return () => demandOwnerPassword(everything, caller, body.senha_proprietario);
  }
};
