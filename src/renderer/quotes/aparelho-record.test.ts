import { expect, test } from 'vitest';
import {
  aparelhoFromRecordOrDefault,
  aparelhoToFields,
  emptyAparelho,
  parseAparelhoChecklist,
} from './aparelho-record.ts';

test.each([
  ['a JSON text', '[{"item":" Tela ","estado":"ok"},{"item":"  ","estado":"ok"}]', [{ item: ' Tela ', estado: 'ok' }]],
  ['a list with gaps', [null, { item: 'Tela' }], [{ item: 'Tela', estado: '' }]],
  ['other text', 'tela ok', []],
  ['a single record', { item: 'Tela' }, []],
  ['nothing', null, []],
])('a checklist is read from %s', (_case, value, checklist) => {
  expect(parseAparelhoChecklist(value)).toEqual(checklist);
});

test('a device is edited with the usual checklist and sent with what was filled in', () => {
  const aparelho = aparelhoFromRecordOrDefault({
    aparelho_modelo: ' A54 ',
    aparelho_senha: null,
    aparelho_checklist: '[]',
  });
  expect(aparelho).toEqual({ ...emptyAparelho(), modelo: ' A54 ' });

  const [tela, ...others] = aparelho.checklist;
  const checklist = [{ item: String(tela?.item), estado: ' trincada ' }, ...others];
  expect(aparelhoToFields({ ...aparelho, checklist })).toEqual({
    aparelho_modelo: 'A54',
    aparelho_senha: '',
    aparelho_checklist: [{ item: 'Tela', estado: 'trincada' }],
  });
});

test('a password that the record came without stays as it is stored, until one is typed', () => {
  const aparelho = aparelhoFromRecordOrDefault({ aparelho_modelo: 'A54' });
  expect(aparelhoToFields(aparelho)).not.toHaveProperty('aparelho_senha');
  expect(aparelhoToFields({ ...aparelho, senha: '1234' })).toHaveProperty('aparelho_senha', '1234');
});
