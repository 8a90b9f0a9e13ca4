import { Refusal } from './refusal.ts';

/** Of whoever sends something without a login: the named fields are texts, none longer than stated. They may be missing. */
export function demandTexts<Body extends object>(body: Body, longest: { [Name in keyof Body]?: number }): void {
  for (const [name, letters] of Object.entries<number | undefined>(longest)) {
    const given: unknown = body[name as keyof Body];
    if (given === undefined || given === null) continue;
    if (typeof given !== 'string') throw new Refusal(400, 'DADOS_INVALIDOS', 'Confira os dados e envie de novo.');
    if (given.length > Number(letters)) {
      throw new Refusal(400, 'TEXTO_LONGO', `Um dos textos é longo demais: escreva até ${letters} letras.`);
    }
  }
}
