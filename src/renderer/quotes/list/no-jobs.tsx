/*
 * Shows that a list has no rows, with a button to create one if neither search nor status narrows
 * it and the action isn't hidden.
 */
import { SearchX } from 'lucide-react';
import type { Action } from '../../shell/page/action.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { ALL_STATUSES } from './use-job-list.ts';

interface NoJobsProps {
  list: { typed: string; status: string };
  /** Makes the first one, while nothing narrows the list. */
  create: Action;
}

export function NoJobs({ list: { typed, status }, create }: NoJobsProps) {
  // Trimmed like the search itself, so spaces alone don't count as narrowing.
  const isNarrowed = typed.trim() !== '' || status !== ALL_STATUSES;
  return (
    <EmptyState icon={<SearchX />} title="Nenhum registro encontrado">
      {!isNarrowed && !create.hidden && (
        <Button icon={<create.icon />} onClick={create.run}>
          {create.label}
        </Button>
      )}
    </EmptyState>
  );
}
