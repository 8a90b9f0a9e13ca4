import { type ComponentProps, useRef } from 'react';
import { classes } from './classes.ts';

interface PictureButtonProps extends ComponentProps<'button'> {
  multiple?: boolean;
  /** Ignores presses, but keeps the focus. */
  busy: boolean;
  onPick: (files: [File, ...File[]]) => void;
}

/** A square that asks for picture files. The same file can be picked again, as after a failed upload. */
export function PictureButton({ multiple, busy, onPick, className, ...button }: PictureButtonProps) {
  const input = useRef<HTMLInputElement>(null);
  return (
    <>
      <button
        type="button"
        aria-disabled={busy}
        onClick={() => !busy && input.current?.click()}
        {...button}
        className={classes(
          'group relative flex size-28 shrink-0 flex-col items-center justify-center gap-1 overflow-hidden rounded-card border border-dashed border-edge text-xs font-medium text-ink-muted transition-colors hover:bg-sunken',
          className,
        )}
      />
      <input
        ref={input}
        type="file"
        accept="image/*"
        multiple={multiple}
        hidden
        onChange={({ currentTarget }) => {
          const [first, ...others] = currentTarget.files ?? [];
          currentTarget.value = '';
          if (first) onPick([first, ...others]);
        }}
      />
    </>
  );
}
