import { randomUUID } from 'node:crypto';
import { unlink, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

/** Keeps contents in temporary files, one for each extension, until `use` has ended. Jobs never share a file. */
export async function withTemporaryFiles<Extension extends string, Answer>(
  prefix: string,
  contents: Record<Extension, string | Uint8Array>,
  use: (paths: Record<Extension, string>) => Promise<Answer>,
): Promise<Answer> {
  const name = join(tmpdir(), `${prefix}_${Date.now()}_${randomUUID()}`);
  const extensions = Object.keys(contents) as Extension[];
  const paths = Object.fromEntries(extensions.map((extension) => [extension, `${name}.${extension}`]));
  try {
    for (const extension of extensions) await writeFile(`${name}.${extension}`, contents[extension], { flag: 'wx' });
    return await use(paths as Record<Extension, string>);
  } finally {
    await Promise.allSettled(Object.values(paths).map((path) => unlink(path)));
  }
}
