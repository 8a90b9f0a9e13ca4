import { useEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { mayHaveBeenTaken } from '../../data/api-error.ts';
import { useTypedWork } from '../typed-work.ts';
import { ENTERED } from '../ui/dialogs/click-beside.ts';
import { changedFields, fieldsWhere, isSameValue } from './changed-fields.ts';
import { focusFirstError } from './first-error.ts';
import { refusesIncompleteEntry } from './incomplete-entries.ts';
import type { Step } from './step-tabs.tsx';
import { textBinding } from './text-binding.ts';

export interface FormOptions<Values, Body, StepId extends string> {
  /** Taken once per opening: a record that is read again never wipes what was typed. */
  initial: Values;
  /** False while the record is on its way. `initial` is taken when it turns true, and nothing is saved before. */
  isReady?: boolean;
  /** For a form that stays open: a newer `initial` shows in the fields that the user hasn't changed. */
  followsRecord?: boolean;
  /** Puts together what the user and a newer record have both changed. What it leaves out stays as it was typed. */
  mergeNews?: (news: Partial<Values>, typed: Values, read: Values) => Partial<Values>;
  /** The plain function that makes the body to send and names each wrong field. */
  check: (values: Values) => CheckedForm<Values, Body>;
  /** Those on offer, each with its fields that can be wrong. */
  steps?: readonly FormStep<Values, StepId>[];
  /** Errors show while typing; otherwise from the first refused save on. */
  showsErrorsAtOnce?: boolean;
  /**
   * What is typed is there again at the next opening, or typed again in a moment: the form goes without a question. So does one
   * with fewer than three fields, unless this is false.
   */
  isQuick?: boolean;
}

export interface CheckedForm<Values, Body> {
  body: Body;
  errors: FormErrors<Values>;
}

export type FormErrors<Values> = Partial<Record<keyof Values, string | null>>;

export interface FormStep<Values, Id extends string = string> extends Step<Id> {
  fields?: readonly (keyof Values)[];
}

/** What a form's fields need of it. */
export type FormFields<Values> = Pick<
  ReturnType<typeof useForm<Values, object>>,
  'values' | 'errors' | 'change' | 'text' | 'field'
>;

type TextName<Values> = {
  [Name in keyof Values]-?: string extends Values[Name] ? Name : never;
}[keyof Values] &
  string;

/** A form's values as they are typed, for one opening. `useSave` sends its `body`, or runs `sendChanges`. */
export function useForm<Values, Body extends object, StepId extends string = string>({
  initial,
  isReady = true,
  followsRecord = false,
  mergeNews,
  check,
  steps = [],
  showsErrorsAtOnce = false,
  isQuick = Object.keys(initial as object).length < 3,
}: FormOptions<Values, Body, StepId>) {
  const [values, setValues] = useState(initial);
  const [stored, setStored] = useState(isReady ? initial : null);
  const [lastRead, setLastRead] = useState(initial);
  const [showsErrors, setShowsErrors] = useState(showsErrorsAtOnce);
  const [chosenStep, setChosenStep] = useState<StepId>();
  const ref = useRef<HTMLDivElement>(null);
  const inDoubt = useRef<Partial<Body>>({});

  if (isReady && stored === null) {
    setStored(initial);
    setValues(initial);
    setLastRead(initial);
  } else if (followsRecord && isReady && stored && !isSameValue(initial, lastRead)) {
    const news = fieldsWhere(initial, (name) => !isSameValue(initial[name], lastRead[name]));
    setValues({
      ...values,
      ...fieldsWhere(news, (name) => isSameValue(values[name], stored[name])),
      ...mergeNews?.(news, values, stored),
    });
    setStored({ ...stored, ...news });
    setLastRead(initial);
  }

  const isChanged = stored !== null && !isSameValue(values, stored);
  useEffect(() => {
    ref.current?.toggleAttribute(ENTERED, isChanged);
  });
  useTypedWork(isChanged && !isQuick, ref);

  const { body, errors } = check(values);
  const wrongSteps = steps.filter(({ fields }) => fields?.some((name) => errors[name])).map(({ id }) => id);
  const step = (steps.find(({ id }) => id === chosenStep) ?? steps[0])?.id as StepId;

  /** A late answer, or a rule that follows a field, gives a function: it gets the values as they stand by then. */
  function change(changes: Partial<Values> | ((values: Values) => Partial<Values>)): void {
    setValues((before) => ({ ...before, ...(typeof changes === 'function' ? changes(before) : changes) }));
  }

  /** Whether the form may be saved. If not, it leads to the first wrong field, and `onRefused` gets the first message. */
  function validate(onRefused?: (message: string) => unknown): boolean {
    if (stored === null || refusesIncompleteEntry(ref.current)) return false;
    const message = Object.values<string | null | undefined>(errors).find(Boolean);
    if (!message) return true;
    flushSync(() => {
      setShowsErrors(true);
      setChosenStep(wrongSteps[0] ?? step);
    });
    focusFirstError(ref.current);
    onRefused?.(message);
    return false;
  }

  const changes = () => changedFields(check(stored ?? values).body, body);

  /** The server may have taken a try that it didn't refuse. Its fields go again, also those typed back to what they were. */
  async function sendChanges<Answer>(send: (changes: Partial<Body>, read: Body) => Promise<Answer>): Promise<Answer> {
    const sent = { ...fieldsWhere(body, (name) => name in inDoubt.current), ...changes() };
    try {
      const answer = await send(sent, check(stored ?? values).body);
      inDoubt.current = {};
      return answer;
    } catch (error) {
      if (mayHaveBeenTaken(error)) inDoubt.current = sent;
      throw error;
    }
  }

  return {
    values,
    errors: (showsErrors ? errors : {}) as FormErrors<Values>,
    change,
    /** `<TextField {...form.text('nome')} />` */
    text: textBinding(values as Record<TextName<Values>, string>, (typed) => change(typed as Partial<Values>)),
    /** `<MoneyField {...form.field('preco')} />`, and so for every control with an `onValueChange`. */
    field: <Name extends keyof Values>(name: Name) => ({
      value: values[name],
      onValueChange: (value: Values[Name]) => setValues((before) => ({ ...before, [name]: value })),
    }),
    /** Goes on the element around the fields. */
    ref,
    isReady: stored !== null,
    validate,
    body,
    /** The part of the body that differs from the body of the form as it was filled. */
    changes,
    /** `write: () => form.sendChanges((changes) => editarServico(id, changes))` */
    sendChanges,
    /** For a form that stays open after a save: changes count from these values on. */
    markSaved: () => setStored(values),
    /** For values that a call of their own has stored meanwhile: they show, and are no change. */
    changeStored(changes: Partial<Values>): void {
      change(changes);
      setStored((before) => before && { ...before, ...changes });
    },
    step,
    /** `<StepTabs {...form.stepTabs} />` */
    stepTabs: {
      passos: steps,
      passoAtivoId: step,
      passosComErro: new Set(showsErrors ? wrongSteps : []),
      onSelecionar(id: StepId): void {
        if (!refusesIncompleteEntry(ref.current)) setChosenStep(id);
      },
    },
  };
}
