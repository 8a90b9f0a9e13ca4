import { parseStoredJson } from '../data/offline/local-rows.ts';

/** A device handed in for repair. */
export interface Aparelho {
  modelo: string;
  /** Unlocks the device. Staff may read it; no list, document, message or log shows it. Absent when the record came without. */
  senha?: string;
  checklist: AparelhoChecklistItem[];
}

export interface AparelhoChecklistItem {
  item: string;
  /** Its state when the device came in. */
  estado: string;
}

/** How quotes and service orders carry the device. The checklist may come back as JSON text. */
export interface AparelhoRegistrado {
  aparelho_modelo?: string | null;
  aparelho_senha?: string | null;
  aparelho_checklist?: AparelhoChecklistItem[] | string | null;
}

export const APARELHO_CHECKLIST_PADRAO = [
  'Tela',
  'Câmera',
  'Bateria',
  'Carregamento',
  'Botões',
  'Som / microfone',
  'Face ID / Touch ID',
];

export function emptyAparelho(): Aparelho {
  return { modelo: '', senha: '', checklist: APARELHO_CHECKLIST_PADRAO.map((item) => ({ item, estado: '' })) };
}

export function aparelhoFromRecord(registro: AparelhoRegistrado | null | undefined): Aparelho {
  const { aparelho_modelo, aparelho_senha } = registro ?? {};
  return {
    modelo: aparelho_modelo ?? '',
    ...(aparelho_senha !== undefined && { senha: aparelho_senha ?? '' }),
    checklist: parseAparelhoChecklist(registro?.aparelho_checklist),
  };
}

/** For editing, where an empty checklist starts as the usual one. */
export function aparelhoFromRecordOrDefault(registro: AparelhoRegistrado | null | undefined): Aparelho {
  const aparelho = aparelhoFromRecord(registro);
  return aparelho.checklist.length > 0 ? aparelho : { ...aparelho, checklist: emptyAparelho().checklist };
}

export function parseAparelhoChecklist(value: unknown): AparelhoChecklistItem[] {
  const rows = parseStoredJson(value);
  if (!Array.isArray(rows)) return [];
  return rows
    .map((row) => ({ item: String(row?.item ?? ''), estado: String(row?.estado ?? '') }))
    .filter(({ item }) => item.trim());
}

/** A list of records has no use for the passwords. */
export function withoutDevicePassword<Registro extends AparelhoRegistrado>(registro: Registro) {
  const { aparelho_senha: _, ...others } = registro;
  return others;
}

/** As it is sent: only what was filled in. A password that the form never had stays as it is stored. */
export function aparelhoToFields({ modelo, senha, checklist }: Aparelho) {
  return {
    aparelho_modelo: modelo.trim(),
    ...(senha !== undefined && { aparelho_senha: senha.trim() }),
    aparelho_checklist: checklist
      .map(({ item, estado }) => ({ item: item.trim(), estado: estado.trim() }))
      .filter(({ item, estado }) => item && estado),
  } satisfies AparelhoRegistrado;
}
