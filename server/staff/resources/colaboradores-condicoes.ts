import type { NewRecord, RecordKind, StoredRecord } from '../../frame/record-kind.ts';
import type { Where } from '../../frame/records.ts';
import type { Resource } from '../../frame/resource.ts';
import type { diasDaSemana } from '../../settings/records/horarios-funcionamento.ts';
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
    caller.demandPermission('colaboradores:listar');
    const colaborador_id = getStaffMember(store, company, params.id).id;
    for (const { id } of company.list(horariosTrabalho, { where: { colaborador_id } })) {
      company.remove(horariosTrabalho, id);
    }
    return body.horarios.map((day) => company.insert(horariosTrabalho, { ...day, colaborador_id }));
  });

  function register<T extends StoredRecord & { colaborador_id: string }>(
    name: string,
    kind: RecordKind<T>,
    { given = {}, onSaved = () => undefined }: { given?: Partial<T>; onSaved?: (entry: T) => void } = {},
  ) {
    const path = `/colaboradores/:id/${name}` as '/colaboradores/:id/x';
    routes.get(path, ({ caller, company, params }) => {
      if (caller.account.id !== params.id) caller.demandPermission('colaboradores:listar');
      return company.list(kind, { where: { colaborador_id: params.id } as Where<T> });
    });

    routes.withBody<NewRecord<T>>().post(path, ({ caller, company, params, body }) => {
      caller.demandPermission('colaboradores:listar');
      const colaborador_id = getStaffMember(store, company, params.id).id;
      const entry = company.insert(kind, { ...given, ...body, colaborador_id });
      onSaved(entry);
      return entry;
    });

    routes.withBody<Partial<T>>().patch(`${path}/:entryId`, ({ caller, company, params, body }) => {
      caller.demandPermission('colaboradores:listar');
      const entry = company.update(kind, params.entryId, { ...body, colaborador_id: params.id });
      onSaved(entry);
      return entry;
    });

    routes.delete(`${path}/:entryId`, ({ caller, company, params }) => {
      caller.demandPermission('colaboradores:listar');
      company.remove(kind, params.entryId);
    });
  }

  register('parcelas', parcelasSalario, {
    /** A salary bill falls due on the day of the first instalment. */
    onSaved({ ordem, colaborador_id, dia_pagamento }) {
      if (ordem === 1) store.everything.update(colaboradores, colaborador_id, { dia_pagamento_salario: dia_pagamento });
    },
  });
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
