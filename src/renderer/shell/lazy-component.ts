import { type ComponentType, lazy } from 'react';

/** A file's component of that name, loaded when it is drawn for the first time. */
export function lazyComponent<File, Name extends keyof File>(load: () => Promise<File>, name: Name): File[Name] {
  return lazy(async () => ({ default: (await load())[name] as ComponentType })) as File[Name];
}
