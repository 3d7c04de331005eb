import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { BaseSequencer, type TestSpecification } from 'vitest/node';
import { mocksModules } from '../../test/mocks-modules.ts';

/**
 * Sorts the unit tests so that workers load modules as seldom as possible: first the files that can't share them, last
 * those that need a worker of another kind. Among these the slowest come first, or with `--sequence.seed=1` any.
 */
export class TestOrder extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const { seed } = this.ctx.config.sequence;
    const shuffled = ({ moduleId }: TestSpecification) =>
      createHash('sha1').update(`${seed}${moduleId}`).digest('hex');
    const sorted =
      seed === undefined
        ? await super.sort(files)
        : files.sort((a, b) => shuffled(a).localeCompare(shuffled(b)));
    const groups = new Map(sorted.map((file) => [file, groupOf(file.moduleId)]));
    return sorted.sort((a, b) => (groups.get(a) ?? 0) - (groups.get(b) ?? 0));
  }
}

function groupOf(path: string): number {
  if (readFileSync(path, 'utf8').includes('@vitest-environment node')) return 2;
  return mocksModules(path) ? 0 : 1;
}
