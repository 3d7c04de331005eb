/**
 * A guard in a view ends with the view, and the next one sends a request again that is still running. Prints each guard
 * made by hand around a request that changes something, and exits with 1: `useSpendOnce` keeps it for the viewer.
 */
import { readFileSync } from 'node:fs';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { type NodePath, traverse, type types } from '@babel/core';
import { modulesIn } from './modules';
import { parseModule } from './parse-module';

/** Reading twice does no harm, so requests with such names may have a guard of their own. */
const READS = /^(fetch|load|prefetch|query|read|refetch|refresh|request|resolve)/;
const FOLLOW_UPS = ['then', 'catch', 'finally'];

const nameOf = (node: types.Node): string =>
  node.type === 'Identifier' ? node.name : node.type === 'MemberExpression' ? nameOf(node.property) : '';

/** "mutate" for `client.mutate(…).then(…)`. */
function requestIn(node: types.Node): string {
  if (node.type !== 'CallExpression') return '';
  const { callee } = node;
  const isFollowUp = callee.type === 'MemberExpression' && FOLLOW_UPS.includes(nameOf(callee));
  return isFollowUp ? requestIn(callee.object) : nameOf(callee);
}

/**
 * What a node does to a guard, if anything: `isSending.current = true` and `sending.add(id)` raise one, `false` and
 * `delete` lower it.
 */
function changeOf(node: types.Node): { guard: string; isRaised: boolean } | null {
  if (node.type === 'AssignmentExpression') {
    const { left, right } = node;
    return right.type === 'BooleanLiteral' && left.type === 'MemberExpression' && nameOf(left) === 'current'
      ? { guard: nameOf(left.object), isRaised: right.value }
      : null;
  }
  if (node.type !== 'CallExpression' || node.callee.type !== 'MemberExpression') return null;
  const method = nameOf(node.callee);
  const { object } = node.callee;
  // The set may be held by a ref.
  const set = object.type === 'MemberExpression' && nameOf(object) === 'current' ? object.object : object;
  return method === 'add' || method === 'delete' ? { guard: nameOf(set), isRaised: method === 'add' } : null;
}

/** Whether the function lowers the guard again in any case, having waited for a request that is no read. */
function guardsChange(body: NodePath, guard: string): boolean {
  let isLowered = false;
  let hasChange = false;
  body.traverse({
    enter(path) {
      const { node } = path;
      const change = changeOf(node);
      if (change?.guard === guard && !change.isRaised)
        isLowered ||= path.findParent((parent) => parent === body || parent.isIfStatement()) === body;
      const isFollowedUp = node.type === 'CallExpression' && FOLLOW_UPS.includes(nameOf(node.callee));
      const request = node.type === 'AwaitExpression' ? requestIn(node.argument) : '';
      const name = isFollowedUp ? requestIn(node) : request;
      hasChange ||= name !== '' && !READS.test(name);
    },
  });
  return isLowered && hasChange;
}

/** The lines at which a guard is raised around a request that changes something. */
export function handMadeGuardsIn(code: string): number[] {
  const lines: number[] = [];
  const module = parseModule(code);
  if (!module) return lines;
  traverse(module, {
    enter(path) {
      const change = changeOf(path.node);
      const body = change?.isRaised && path.getFunctionParent();
      if (body && guardsChange(body, change.guard)) lines.push(path.node.loc?.start.line ?? 0);
    },
  });
  return lines;
}

function main(): void {
  process.chdir(fileURLToPath(new URL('..', import.meta.url)));
  let faults = 0;
  for (const file of modulesIn('app')) {
    const code = readFileSync(file, 'utf8');
    if (/\.test\.tsx?$/.test(file) || !/\.current = false|\.delete\(/.test(code)) continue;
    for (const line of handMadeGuardsIn(code)) {
      faults++;
      console.error(`${file}:${line} guards a request by hand: use useSpendOnce`);
    }
  }
  if (faults > 0) process.exit(1);
  console.log('guards: each request that changes something has the shared one');
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) main();
