import { type ChangeEvent, useRef } from 'react';
import { Button, type ButtonProps } from './button.tsx';

interface FileButtonProps extends Omit<ButtonProps, 'onClick'> {
  accept: string;
  onPick: (file: File) => void;
}

/** Opens the file chooser. The same file can be picked again. */
export function FileButton({ accept, onPick, ...button }: FileButtonProps) {
  const chooser = useRef<HTMLInputElement>(null);

  function pick({ currentTarget: input }: ChangeEvent<HTMLInputElement>) {
    const file = input.files?.[0];
    input.value = '';
    if (file) onPick(file);
  }

  return (
    <>
      <input ref={chooser} type="file" accept={accept} hidden onChange={pick} />
      <Button {...button} onClick={() => chooser.current?.click()} />
    </>
  );
}
