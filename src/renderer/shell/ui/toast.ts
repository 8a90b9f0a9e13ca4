import { toast as sonner } from 'sonner';

/** Short news at the top right. What the user must not miss belongs on the page or in a dialog. */
export const toast = {
  success: (title: string, description?: string, action?: ToastAction, id?: string) =>
    sonner.success(title, { id, description, action: action && buttonOf(action) }),
  /** For what follows quickly upon the last. */
  brief: (title: string, description?: string) => sonner.success(title, { description, duration: 1500 }),
  info: (title: string, description?: string, action?: ToastAction, id?: string) =>
    sonner.info(title, { id, description, action: action && buttonOf(action) }),
  warning: (title: string, description?: string) => sonner.warning(title, { description, duration: 7000 }),
  error: (title: string, description?: string, action?: ToastAction) =>
    sonner.error(title, { description, duration: 7000, action: action && buttonOf(action) }),
  /** For what is tried again and again: the same news stands once. With an id, `dismiss` takes it away once a try succeeds. */
  recurringError: (title: string, description: string, id = idInSight(title, description)) =>
    sonner.error(title, { id, description, duration: 7000 }),
  /** Stays until `dismiss` or one of its buttons. A later one of the same id takes its place. */
  lastingInfo: (id: string, title: string, description: string, choice?: { no: ToastAction; yes: ToastAction }) =>
    sonner.info(title, {
      id,
      description,
      duration: Number.POSITIVE_INFINITY,
      cancel: choice && buttonOf(choice.no),
      action: choice && buttonOf(choice.yes),
      classNames: choice && buttonsBelow,
    }),
  /** Stays until it is closed. A later one of the same id takes its place. */
  lastingError: (id: string, title: string, description?: string, action?: ToastAction) =>
    sonner.error(title, {
      id,
      description,
      duration: Number.POSITIVE_INFINITY,
      closeButton: true,
      action: action && buttonOf(action),
      classNames: action ? buttonBelow : { toast: steadySize },
    }),
  /** As `lastingError`. The touch that it asks for presses nothing that lies under it. */
  askForTouch: (id: string, title: string, description: string) =>
    sonner.error(title, {
      id,
      description,
      duration: Number.POSITIVE_INFINITY,
      closeButton: true,
      classNames: { toast: `${steadySize} data-[visible=true]:pointer-events-auto` },
    }),
  /** Stays until it is closed, beside others of its kind. */
  lastingWarning: (title: string, description: string) =>
    sonner.warning(title, { description, duration: Number.POSITIVE_INFINITY, closeButton: true }),
  dismiss: (id?: string | number) => sonner.dismiss(id),
  isShown: (id: string) => sonner.getToasts().some((shown) => shown.id === id),
  /** For a dialog that tells what the errors of this moment come from. Those that wait to be closed stay. */
  dismissPassingErrors: () => passingErrors().forEach(sonner.dismiss),
  /** Shows what `tell` has to say. Answers what takes its errors away again, if they are still there. */
  untilSolved(tell: () => void): () => void {
    const earlier = passingErrors();
    tell();
    const told = passingErrors().filter((id) => !earlier.includes(id));
    return () => told.forEach(sonner.dismiss);
  },
};

/** Sonner doesn't measure a toast again: one that became taller with the end of a dialog would cover the title of the next. */
const steadySize = 'sm:w-88! sm:py-4!';

/** Beside the closing button it would leave the text a narrow column. */
const buttonBelow = { toast: `${steadySize} flex-wrap`, content: 'basis-[calc(100%-5rem)]!', actionButton: 'ml-auto' };

const buttonsBelow = { toast: 'flex-wrap', content: 'basis-[calc(100%-5rem)]!', cancelButton: 'ml-auto' };

/** None for one that is leaving: it would take a new one of its id along. */
function idInSight(title: string, description: string): string | number | undefined {
  return sonner
    .getToasts()
    .find((shown) => 'title' in shown && shown.title === title && shown.description === description)?.id;
}

function passingErrors() {
  return sonner
    .getToasts()
    .filter((shown) => 'type' in shown && shown.type === 'error' && shown.duration !== Number.POSITIVE_INFINITY)
    .map(({ id }) => id);
}

/** A button of a toast. */
export interface ToastAction {
  label: string;
  run: () => void;
}

/** The toast goes with the press, but not at once: a double click runs the action once. */
function buttonOf({ label, run }: ToastAction) {
  let isPressed = false;
  function onClick() {
    if (isPressed) return;
    isPressed = true;
    run();
  }
  return { label, onClick };
}
