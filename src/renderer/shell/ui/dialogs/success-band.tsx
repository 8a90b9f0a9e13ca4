import { CircleCheck } from 'lucide-react';
import { Dialog } from 'radix-ui';
import type { ReactNode } from 'react';

interface SuccessBandProps {
  icon?: ReactNode;
  title: string;
  description?: string;
}

/** Opens a dialog that announces the end of an operation, in the place of a `DialogHeader`. */
export function SuccessBand({ icon = <CircleCheck />, title, description }: SuccessBandProps) {
  return (
    <header className="relative shrink-0 bg-success px-6 pt-6 pb-11 text-center text-white laptop:pt-2 laptop:pb-8">
      <span className="mx-auto flex size-14 animate-bounce items-center justify-center rounded-full bg-white text-success [animation-iteration-count:4] laptop:hidden [&>svg]:size-8">
        {icon}
      </span>
      <Dialog.Title className="mt-3 text-xl font-semibold">{title}</Dialog.Title>
      <Dialog.Description hidden={!description}>{description}</Dialog.Description>
      <svg
        aria-hidden="true"
        className="absolute inset-x-0 -bottom-px h-5 w-full fill-surface"
        viewBox="0 0 400 20"
        preserveAspectRatio="none"
      >
        <path d="M0 10c90 14 160-12 250-5s110 14 150 2v13H0z" />
      </svg>
    </header>
  );
}
