/*
 * Merges the controls of all parts into one lookup by name and offers two ways in: a direct call,
 * which throws, and an HTTP handler, which turns the same errors into JSON replies. The handler
 * resolves to false for paths outside /control, so its caller can try something else.
 */
import { readJson, sendJson } from './http';
import { mergeUnique } from './merge';
import type { ControlInput, PageRequest, ServiceContext, ServicePart } from './part';

/** The controls of all parts: `run` in this process, `handle` for GET /control and POST /control/<name>. */
export function createControls(parts: readonly ServicePart[], service: ServiceContext) {
  const controls = mergeUnique(
    'control',
    parts.map((part) => part.controls),
  );
  const list = parts.flatMap(({ title, controls = {} }) =>
    Object.entries(controls).map(([name, { about, example = {} }]) => ({
      group: title,
      name,
      about,
      example,
    })),
  );

  // An unknown name throws at once. An asynchronous control hands back its promise, which the
  // caller has to await.
  function run(name: string, input: ControlInput = {}): unknown {
    const control = controls.get(name);
    if (!control)
      throw new Error(`No control "${name}". There are: ${[...controls.keys()].sort().join(', ')}`);
    return control.run(input, service);
  }

  async function handle({ request, response, url }: PageRequest): Promise<boolean> {
    if (url.pathname === '/control') return sendJson(response, list);
    if (!url.pathname.startsWith('/control/')) return false;
    // A GET needs no more than an <img> on a foreign page, and carries no Origin.
    if (request.method !== 'POST') {
      response.setHeader('Allow', 'POST');
      return sendJson(response, { error: 'Controls take POST' }, 405);
    }
    try {
      // Body fields win over query parameters of the same name. Query values are strings:
      // "?seconds=40" gives "40", so controls convert for themselves.
      const input = { ...Object.fromEntries(url.searchParams), ...((await readJson(request)) as object) };
      // Awaiting inside the `try` turns a rejected control into a 400 as well. A control that
      // returns nothing answers `{ ok: true }`.
      return sendJson(response, (await run(url.pathname.slice('/control/'.length), input)) ?? { ok: true });
    } catch (error) {
      return sendJson(response, { error: error instanceof Error ? error.message : String(error) }, 400);
    }
  }

  return { run, handle };
}
