import { join } from 'node:path';

/** User data of a development run, apart from that of an installed Tolvarin. */
export function developmentUserData(project: string): string {
  return process.env.TOLVARIN_USER_DATA || join(project, 'dados', 'desktop');
}
