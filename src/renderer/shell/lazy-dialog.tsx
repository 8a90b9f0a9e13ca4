import { type ComponentType, type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { ComingSign } from './coming-sign.tsx';
import { withLoader } from './lazy-component.ts';
import { toast } from './ui/toast.ts';

/** Closes a dialog that can't be loaded, so that the next click opens it anew. `onClose` does, where nothing else is given. */
type Unavailable<Props> = Props extends { onClose: () => void }
  ? { onUnavailable?: () => void }
  : { onUnavailable: () => void };

type LazyDialog<Dialog> = Dialog extends (props: infer Props) => ReactNode
  ? ComponentType<Props & Unavailable<Props>>
  : never;

/** A file's dialog, loaded when it is first opened. One that can't be loaded says so in a toast, and the page stays as it is. */
export function lazyDialog<File, Name extends keyof File>(
  load: () => Promise<File>,
  name: Name,
): LazyDialog<File[Name]> {
  let Dialog: ComponentType<object> | undefined;

  async function loadDialog(): Promise<void> {
    Dialog = (await load())[name] as ComponentType<object>;
    hasFailed = false;
  }

  function Opening({ onUnavailable, ...props }: OpeningProps) {
    const [isLoaded, setLoaded] = useState(Dialog !== undefined);
    const giveUp = useEffectEvent(() => (onUnavailable ?? props.onClose)?.());
    useEffect(() => {
      if (isLoaded) return;
      let isWanted = true;
      loadDialog().then(
        () => isWanted && setLoaded(true),
        () => {
          if (!isWanted) return;
          tellUnavailable();
          giveUp();
        },
      );
      return () => {
        isWanted = false;
      };
    }, [isLoaded]);
    if (Dialog) return <Dialog {...props} />;
    return isAskedFor(props) && <ComingSign />;
  }

  return withLoader(Opening, loadDialog) as LazyDialog<File[Name]>;
}

interface OpeningProps {
  onUnavailable?: () => void;
  onClose?: () => void;
  isOpen?: boolean;
  open?: boolean;
  aberto?: boolean;
}

/** Some pages keep their dialogs mounted while they are closed, and so have them loaded before the first click. */
const isAskedFor = ({ isOpen, open, aberto }: OpeningProps) => ![isOpen, open, aberto].includes(false);

/** The last dialog could not be loaded either: the server may have been updated under the open page. */
let hasFailed = false;
let told: string | number | undefined;

function tellUnavailable(): void {
  const title = 'Não foi possível abrir';
  toast.dismiss(told);
  told = hasFailed
    ? toast.error(title, 'O sistema pode ter sido atualizado. Recarregue a página para continuar.', {
        label: 'Recarregar',
        run: () => location.reload(),
      })
    : toast.error(title, 'Verifique sua conexão e tente novamente.');
  hasFailed = true;
}
