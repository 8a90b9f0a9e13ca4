import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { findById, sameId } from '../local-rows.ts';
import { pathId } from '../path-id.ts';
import { changeReadModel, comboList } from '../read-models.ts';
import type { AnswerMirror, MirroredAnswer } from './answer-mirror.ts';
import { mirrorDeletion, mirrorRecord } from './records.ts';

export const mirrorCombo: AnswerMirror = async (answer) => {
  const combo = answer.response;
  if (!combo.id) return;
  await mirrorRecord('produtos_combos')(answer);
  await changeListedCombos(answer, (combos) =>
    findById(combos, combo.id)
      ? combos.map((other) => (sameId(other.id, combo.id) ? combo : other))
      : [...combos, combo],
  );
};

export const mirrorComboDeletion: AnswerMirror = async (answer) => {
  await mirrorDeletion('produtos_combos', 2)(answer);
  await changeListedCombos(answer, (combos) => combos.filter(({ id }) => !sameId(id, pathId(answer.path, 2))));
};

function changeListedCombos({ bridge, companyId }: MirroredAnswer, change: (combos: OfflineRow[]) => OfflineRow[]) {
  return changeReadModel(bridge, companyId, comboList, (model) => (Array.isArray(model) ? change(model) : model));
}
