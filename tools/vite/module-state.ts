import type { Plugin } from 'vite';

/** A node of the syntax tree. */
interface Node {
  type: string;
  start: number;
  [field: string]: unknown;
}

const isNode = (value: unknown): value is Node => typeof (value as Node | null)?.type === 'string';

/** The name of what an expression such as `create<State>()(initialize)` calls. */
function calleeOf(call: Node): unknown {
  const callee = call.callee as Node;
  return callee.type === 'CallExpression' ? calleeOf(callee) : callee.name;
}

/** Whether a constant that starts like this can hold state: a collection, an object or a store. */
function isMutable(init: Node): boolean {
  if (init.type === 'CallExpression') return /^create(\w*Store)?$/.test(String(calleeOf(init)));
  return ['NewExpression', 'ArrayExpression', 'ObjectExpression'].includes(init.type);
}

/** Code that registers the variables that these statements and parameters declare; empty if none of them can change. */
function registrationOf(statements: Node[], parameters: Node[] = []): string {
  const assignable: unknown[] = [];
  const constant: unknown[] = [];
  // Such as `entries = new Map()`.
  for (const { type, left, right } of parameters) {
    const { name } = (left ?? {}) as Node;
    if (type === 'AssignmentPattern' && name && isMutable(right as Node)) constant.push(name);
  }
  for (const statement of statements) {
    const declaration = isNode(statement.declaration) ? statement.declaration : statement;
    if (declaration.type !== 'VariableDeclaration') continue;
    for (const { id, init } of declaration.declarations as { id: Node; init: Node | null }[]) {
      if (id.type !== 'Identifier') continue;
      if (declaration.kind === 'let') assignable.push(id.name);
      else if (init && isMutable(init)) constant.push(id.name);
    }
  }
  const all = [...assignable, ...constant];
  return all.length > 0 ? `__moduleState.add(() => [${all}], ($$) => { [${assignable}] = $$; });` : '';
}

/** Adds the registrations to a module's code. They stay on the lines that exist, so that its source map still holds. */
function registerState(code: string, program: unknown): string {
  const insertions: { at: number; text: string }[] = [];
  function visit(node: Node): void {
    const body = node.body as Node | undefined;
    if (/Function/.test(node.type) && body?.type === 'BlockStatement') {
      const statements = body.body as Node[];
      const registration = registrationOf(statements, node.params as Node[]);
      // At the start, since the function may return early. A directive must stay its first statement.
      if (registration && !statements[0]?.directive) {
        insertions.push({ at: body.start + 1, text: `if (__moduleState.isLoading) ${registration}` });
      }
    }
    for (const field in node) {
      const value = node[field];
      for (const child of Array.isArray(value) ? value : [value]) if (isNode(child)) visit(child);
    }
  }
  visit(program as Node);
  let out = '__moduleState.begin();';
  let end = 0;
  for (const { at, text } of insertions.sort((a, b) => a.at - b.at)) {
    out += code.slice(end, at) + text;
    end = at;
  }
  const registration = registrationOf((program as { body: Node[] }).body);
  return `${out}${code.slice(end)}\n;${registration}__moduleState.end();`;
}

/**
 * For unit tests, which share modules: makes each module register its variables with `test/module-state.ts`, which resets
 * them. The functions that a module calls while it loads do the same, since `createPort` and the like hold state.
 * Libraries only say when they load, and test files when their imports have loaded.
 */
export const moduleState = (): Plugin => ({
  name: 'module-state',
  enforce: 'post',
  apply: (_config, { command, mode }) => command === 'serve' && mode === 'test',
  transform: {
    filter: {
      id: { include: /\.[jt]sx?(\?|$)/, exclude: /\/test\/[\w-]+\.ts$|\/node_modules\/(@?vitest|vite)\// },
    },
    handler(code, id) {
      if (/\.test\.tsx?$/.test(id)) return { code: `__moduleState.endImports();${code}`, map: null };
      if (id.includes('/node_modules/')) {
        return { code: `__moduleState.begin();${code}\n;__moduleState.end();`, map: null };
      }
      return { code: registerState(code, this.parse(code)), map: null };
    },
  },
});
