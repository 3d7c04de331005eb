import { existsSync, readdirSync } from 'node:fs';
import { join } from 'node:path';

/** The modules in folders of the project, tests included, with `/` on Windows too. A folder may still be missing. */
export const modulesIn = (...folders: string[]): string[] =>
  folders
    .filter((folder) => existsSync(folder))
    .flatMap((folder) =>
      (readdirSync(folder, { recursive: true }) as string[]).map((path) => join(folder, path)),
    )
    .filter((path) => /\.tsx?$/.test(path))
    .map((path) => path.replaceAll('\\', '/'));
