/*
 * Serves the contract routes: listing, reading, creating, editing, changing the status and
 * deleting. The handlers hold no contract rules of their own; they look up the contract and hand
 * over to the saving and moving functions. Answers about a single contract pass through
 * `contractAnswer`, so a read and a write give the same shape.
 */
import { once } from '../../frame/offline-changes.ts';
import type { Resource } from '../../frame/resource.ts';
import { demandOwnerPassword } from '../../shell/owner-password.ts';
import { type MoveBody, moveContract, type RemovalBody, removeContract } from '../contract-moves.ts';
import { contractAnswer, getContract, listContracts } from '../contract-reader.ts';
import { type ContractBody, createContract, editContract } from '../contract-saving.ts';

export const contratosResource: Resource = ({ routes, store: { everything } }) => {
  routes.get('/contratos', ({ company, query }) => listContracts(company, query));

  routes.get('/contratos/:id', ({ company, params }) => contractAnswer(company, getContract(company, params.id)));

  routes
    .withBody<ContractBody>()
    .post('/contratos', (call) => contractAnswer(call.company, createContract(call, call.body)));

  // The edit and its answer both happen inside the callback, so nothing is written until `once`
  // runs it for this `offline_id`.
  routes
    .withBody<ContractBody>()
    .patch('/contratos/:id', (call) =>
      once(call, call.body.offline_id, () =>
        contractAnswer(call.company, editContract(call, call.params.id, call.body)),
      ),
    );

  routes.withBody<MoveBody>().patch('/contratos/:id/status', (call) => {
    const { company, params, body } = call;
    return contractAnswer(company, moveContract(call, getContract(company, params.id), body));
  });

  // The contract is looked up before the password matters. The check is handed over as a callback,
  // so `removeContract` decides whether and when it runs.
  routes.withBody<RemovalBody>().delete('/contratos/:id', (call) => {
    const { caller, company, params, body } = call;
    removeContract(call, getContract(company, params.id), body, () =>
      demandOwnerPassword(everything, caller, body.senha_proprietario),
    );
  });
};
