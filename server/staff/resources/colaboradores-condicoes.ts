/*
 * Keeps the conditions a member works under: weekly hours, salary instalments and commission
 * ranges. The hours are replaced a whole week at a time, while the other two share one set of
 * routes built by register. Their changes run inside changeTerms, because they bear on what sales
 * earn: saving an entry may correct the terms of the day, whereas deleting one leaves earlier
 * sales as they were. Writing is reserved for the owner.
 */
import type { NewRecord, RecordKind, StoredRecord } from '../../frame/record-kind.ts';
import type { Records, Where } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import type { diasDaSemana } from '../../settings/records/horarios-funcionamento.ts';
import { changeTerms } from '../commission-terms.ts';
import { colaboradores } from '../records/colaboradores.ts';
import { faixasComissao } from '../records/faixas-comissao.ts';
import { horariosTrabalho } from '../records/horarios-trabalho.ts';
import { parcelasSalario } from '../records/parcelas-salario.ts';
import { getStaffMember } from '../staff.ts';

/** A member's working hours, salary instalments and commission ranges. */
export const colaboradoresCondicoesResource: Resource = ({ routes, store }) => {
  routes.get('/colaboradores/:id/horarios-trabalho', ({ company, params }) =>
    company.list(horariosTrabalho, { where: { colaborador_id: params.id } }),
  );

  routes.withBody<WeekBody>().post('/colaboradores/:id/horarios-trabalho', ({ caller, company, params, body }) => {
    caller.demandOwner();
    const colaborador_id = getStaffMember(store, company, params.id).id;
    // The old rows go first, so what is stored afterwards is exactly the week that was sent. An
    // empty horarios leaves the member without hours.
    for (const { id } of company.list(horariosTrabalho, { where: { colaborador_id } })) {
      company.remove(horariosTrabalho, id);
    }
    // The member comes last and wins over a colaborador_id in the body.
    return body.horarios.map((day) => company.insert(horariosTrabalho, { ...day, colaborador_id }));
  });

  // Adds list, create, change and delete routes for one kind of record that belongs to a member.
  // Values in given fill what the body leaves out, and onSaved runs after creating and changing
  // but not after deleting.
  function register<T extends StoredRecord & { colaborador_id: string }>(
    name: string,
    kind: RecordKind<T>,
    { given = {}, onSaved = () => undefined }: { given?: Partial<T>; onSaved?: (entry: T) => void } = {},
  ) {
    // The cast matters to the type checker alone, which reads the id parameter from the literal;
    // at run time the path holds the real name.
    const path = `/colaboradores/:id/${name}` as '/colaboradores/:id/x';
    routes.get(path, ({ caller, company, params }) => {
      if (caller.account.id !== params.id) caller.demandPermission('colaboradores:listar');
      return company.list(kind, { where: { colaborador_id: params.id } as Where<T> });
    });

    routes.withBody<NewRecord<T>>().post(path, ({ caller, company, now, params, body }) => {
      caller.demandOwner();
      const colaborador_id = getStaffMember(store, company, params.id).id;
      // The order counts: the body overrides the defaults, and the member from the path overrides
      // both.
      const insert = () => company.insert(kind, { ...given, ...body, colaborador_id });
      // The insert is handed over as a function, so that changeTerms decides when it runs.
      const entry = changeTerms({ store, colaborador_id, now }, insert);
      onSaved(entry);
      return entry;
    });

    routes.withBody<Partial<T>>().patch(`${path}/:entryId`, ({ caller, company, now, params, body }) => {
      caller.demandOwner();
      const colaborador_id = memberOf(company, params);
      // Sets the member again, so a change can't move the entry to someone else.
      const update = () => company.update(kind, params.entryId, { ...body, colaborador_id });
      const entry = changeTerms({ store, colaborador_id, now }, update);
      onSaved(entry);
      return entry;
    });

    /** What was sold until then keeps its commission, as the question before it says. */
    routes.delete(`${path}/:entryId`, ({ caller, company, now, params }) => {
      caller.demandOwner();
      const colaborador_id = memberOf(company, params);
      // With corrects off, sales of the same day keep their commission as well: 15 reais owed
      // under a range are still owed once it is deleted.
      changeTerms({ store, colaborador_id, now, corrects: false }, () => company.remove(kind, params.entryId));
    });

    function memberOf(company: Records, { id, entryId }: { id: string; entryId: string }): string {
      // The entry is found by its own id, so its owner has to be compared with the member in the
      // path. An entry of another member is answered as not found.
      const { colaborador_id } = company.get(kind, entryId);
      if (colaborador_id !== id) throw new Refusal(404, 'NAO_ENCONTRADO', 'Registro não encontrado.');
      return getStaffMember(store, company, id).id;
    }
  }

  register('parcelas', parcelasSalario, {
    /** A salary bill falls due on the day of the first instalment. */
    onSaved({ ordem, colaborador_id, dia_pagamento }) {
      // Only the first instalment sets the day: saving it with dia_pagamento 5 makes the salary
      // due on day 5, and later instalments leave that alone. Deleting it does not reset the day.
      if (ordem === 1) store.everything.update(colaboradores, colaborador_id, { dia_pagamento_salario: dia_pagamento });
    },
  });
  // A new range is active unless the body says otherwise.
  register('faixas-comissao', faixasComissao, { given: { ativo: true } });
};

/** Seven days; times such as 08:00. */
interface WeekBody {
  horarios: {
    dia_semana: (typeof diasDaSemana)[number];
    ativo: boolean;
    entrada: string | null;
    saida: string | null;
    intervalo_inicio: string | null;
    intervalo_fim: string | null;
  }[];
}
