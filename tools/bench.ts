/** Runs the benchmarks of `bench/`, or those whose file names contain one of the given words. */
import { readdirSync } from 'node:fs';

const wanted = process.argv.slice(2);
const files = readdirSync(new URL('../bench', import.meta.url))
  .filter((file) => file.endsWith('.bench.ts') || file.endsWith('.bench.tsx'))
  .filter((file) => wanted.length === 0 || wanted.some((word) => file.includes(word)));

for (const file of files) {
  console.log(`\n${file.replace(/\.bench\.tsx?$/, '')}`);
  // One after the other: they measure time.
  await import(`../bench/${file}`);
}
