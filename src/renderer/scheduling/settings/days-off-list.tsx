/*
 * Draws a titled list of entries with a button for a new one and a confirmed deletion on each row.
 * The caller brings the query, the texts, the removing call and the drawing of an entry; loading,
 * failure and emptiness are left to `ListStates`. A confirmed deletion goes through `useDeletion`,
 * which gets the list's query key to refresh, so the rows change through the query and not through
 * state kept here.
 */
import type { QueryKey } from '@tanstack/react-query';
import { CalendarOff, LoaderCircle, Plus, Trash } from 'lucide-react';
import type { ReactNode } from 'react';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { type ListQuery, ListStates } from '../../shell/page/list-states.tsx';
import { useDeletion } from '../../shell/page/use-deletion.ts';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { TitledSection } from '../../shell/ui/titled-section.tsx';

/**
 * An entry needs nothing but an `id`, which serves as the row's React key and as the argument of
 * `remove`.
 */
interface DaysOffListProps<Entry extends { id: string }> {
  title: string;
  description: string;
  newText: string;
  onNew: () => void;
  query: ListQuery & { data?: readonly Entry[] };
  /**
   * Has to be the key of `query`; with another key the deleted row would stay until the next read.
   */
  queryKey: QueryKey;
  loadingText: string;
  emptyText: string;
  /**
   * `title` and `question` fill the confirm dialog, and `title` also labels the trash button. The
   * whole object is then handed to the deletion as its texts.
   */
  deletion: {
    title: string;
    question: string;
    success: string;
    fallback: string;
    remove: (id: string) => Promise<void>;
  };
  /**
   * Draws only the content of a row; the list item and the trash button are added here.
   */
  children: (entry: Entry) => ReactNode;
}

/** Times without service, each with its deletion. */
export function DaysOffList<Entry extends { id: string }>({
  title,
  description,
  newText,
  onNew,
  query,
  queryKey,
  loadingText,
  emptyText,
  deletion,
  children,
}: DaysOffListProps<Entry>) {
  // Bridges two shapes: the hook hands over a whole entry, while the caller's `remove` takes the
  // id. Deletions are passed as a list, so a single row goes in as `[entry]`.
  const deleteEntries = useDeletion<Entry>({ remove: ({ id }) => deletion.remove(id), refresh: [queryKey] });
  return (
    <TitledSection
      title={title}
      description={description}
      action={
        <Button icon={<Plus />} onClick={onNew} className="max-sm:h-12 max-sm:w-full">
          {newText}
        </Button>
      }
    >
      <ListStates
        rows={query.data}
        query={query}
        skeleton={<EmptyState icon={<LoaderCircle className="animate-spin" />} title={loadingText} />}
        empty={<EmptyState icon={<CalendarOff />} title={emptyText} />}
      >
        {(entries) => (
          <ul className="space-y-2">
            {entries.map((entry) => (
              <li key={entry.id} className="flex items-start gap-2 rounded-card bg-canvas py-3 pr-2 pl-4">
                <div className="min-w-0 flex-1 wrap-anywhere">{children(entry)}</div>
                <ConfirmDialog
                  trigger={
                    <IconButton label={deletion.title}>
                      <Trash />
                    </IconButton>
                  }
                  title={deletion.title}
                  description={deletion.question}
                  confirmText="Excluir"
                  variant="destructive"
                  onConfirm={() => void deleteEntries([entry], deletion)}
                />
              </li>
            ))}
          </ul>
        )}
      </ListStates>
    </TitledSection>
  );
}
