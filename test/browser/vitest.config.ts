import { defineConfig } from 'vitest/config';
import { BaseSequencer, type TestSpecification } from 'vitest/node';

/** The largest files first, as Vitest does; but a stage has many specimens, so it takes long for its size. */
class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const isStage = ({ moduleId }: TestSpecification) => moduleId.endsWith('/stage.test.ts');
    const sorted = await super.sort(files);
    return [...sorted.filter(isStage), ...sorted.filter((file) => !isStage(file))];
  }
}

/** Tests that drive the built app in Chromium against the stand-in service. */
export default defineConfig({
  test: {
    include: ['test/browser/**/*.test.ts'],
    environment: 'node',
    // Upper bounds for a slow machine: a test goes on as soon as its condition holds.
    testTimeout: 180_000,
    hookTimeout: 180_000,
    expect: { poll: { timeout: 40_000 } },
    // For a run beside other work; `npm test` has the machine to itself and sets more.
    maxWorkers: 3,
    // The files share a worker's modules, which take seconds to load. The service keeps all its state in its world.
    isolate: false,
    // Else a file that builds its page under another NODE_ENV would leave that to the next file.
    unstubEnvs: true,
    sequence: { sequencer: LongestFirst },
  },
});
