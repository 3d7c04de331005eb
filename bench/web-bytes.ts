/** Measures how much of the design system a page loads. Only the build with specimens uses all of it. */
import { build, type Rolldown } from 'vite';
import { report } from './harness';

const { output } = (await build({
  configFile: 'vite.portals.config.ts',
  mode: 'development',
  logLevel: 'error',
  build: { write: false },
})) as Rolldown.RolldownOutput;
const chunks = output.filter((file) => file.type === 'chunk');

/** The chunks that the document and the page's module load, with all that they import. */
function chunksOfPage(module: string) {
  const loaded = new Set(chunks.filter((chunk) => chunk.isEntry || chunk.facadeModuleId?.endsWith(module)));
  for (const { imports } of loaded) {
    for (const chunk of chunks) if (imports.includes(chunk.fileName)) loaded.add(chunk);
  }
  return [...loaded];
}

function measure(loaded: Rolldown.OutputChunk[], pattern: RegExp) {
  const sizes = loaded
    .flatMap((chunk) => Object.entries(chunk.modules))
    .filter(([id, { renderedLength }]) => pattern.test(id) && renderedLength > 0)
    .map(([, { renderedLength }]) => renderedLength);
  return { modules: sizes.length, kB: Math.round(sizes.reduce((sum, size) => sum + size, 0) / 1000) };
}

const page = chunksOfPage('web/webviews/report.tsx');
for (const [name, pattern] of [
  ['design system', /web\/core-ui\/|icons\/paths\/|@floating-ui\//],
  ['icons', /core-ui\/icons\/glyphs\//],
  ['positioning library', /@floating-ui\//],
] as const) {
  const [own, all] = [measure(page, pattern), measure(chunks, pattern)];
  report(
    `${name} in /wv/report, before minifying`,
    `${own.kB} of ${all.kB} kB, ${own.modules} of ${all.modules} modules`,
  );
}
