/*
 * Lists, writes and removes a company's reminders. Creating and changing share one reading of the
 * body, which lays the sent fields over a blank record, so a change replaces the whole reminder
 * and a client must send each field it wants to keep.
 */
import { formFields } from '../../frame/form-fields.ts';
import type { NewRecord } from '../../frame/record-kind.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { type Lembrete, lembretes } from '../records/lembretes.ts';

export const lembretesResource: Resource = ({ routes }) => {
  routes.get('/lembretes', ({ company }) => company.list(lembretes));

  routes
    .withBody<LembreteBody>()
    .post('/lembretes', ({ company, body }) => company.insert(lembretes, readReminder(body)));

  routes
    .withBody<LembreteBody>()
    .put('/lembretes/:id', ({ company, params, body }) => company.update(lembretes, params.id, readReminder(body)));

  routes.delete('/lembretes/:id', ({ company, params }) => company.remove(lembretes, params.id));
};

/** The whole record: what isn't sent is empty. */
function readReminder(body: LembreteBody): NewRecord<Lembrete> {
  // A name made only of spaces counts as missing.
  if (!body.nome?.trim()) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe o nome do lembrete.');
  return { ...blank, ...formFields(blank, body) };
}

/**
 * Holds the value a field takes when it isn't sent: notices in the system are on unless turned
 * off, those by WhatsApp off unless asked for.
 */
const blank: NewRecord<Lembrete> = {
  nome: '',
  descricao: null,
  etiqueta: null,
  todo_dia: false,
  data_inicio: '',
  data_fim: null,
  repeticao: 'nunca',
  data_fim_repeticao: null,
  notificar_sistema: true,
  notificar_whatsapp: false,
};

type LembreteBody = Partial<NewRecord<Lembrete>>;
