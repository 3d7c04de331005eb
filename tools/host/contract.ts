import { readFileSync } from 'node:fs';
import type { CallExpression, Expression, Node, ObjectLiteralExpression } from 'typescript/ast';
import {
  isCallExpression,
  isIdentifier,
  isObjectLiteralExpression,
  isPropertyAssignment,
  isVariableDeclaration,
} from 'typescript/ast/is';
import { API, type Project, SignatureKind, type Type } from 'typescript/sync';
import { createTypeWriter, type Line, type Members } from './types';

interface HostModule {
  comment: string;
  constants: Members;
  methods: Members;
  /** The payloads, by the event's name. */
  events: Members;
}

interface HostView {
  comment: string;
  props: Members;
  /** The payloads, by the handler's name. */
  events: Members;
  commands: Members;
}

/** What the bundle and its host ask of each other. */
export interface HostContract {
  /** Each surface's parameters. */
  surfaces: Members;
  launchInputs: Members;
  modules: Record<string, HostModule>;
  views: Record<string, HostView>;
  /** The types that the rest names. */
  types: Line[];
}

const DECLARATION = /\b(?:bindHostModule|createModuleFinder|defineHostView|hostEvent)\b/;
/** React Native takes a view's prop of such a name for an event. */
const HANDLER = /^on[A-Z]/;
/** Props of every view. */
const COMMON_PROPS = new Set(['children', 'style', 'testID']);

function* declarationsIn(node: Node): Generator<CallExpression> {
  if (isCallExpression(node) && isIdentifier(node.expression) && DECLARATION.test(node.expression.text))
    yield node;
  const children: Node[] = [];
  node.forEachChild((child) => void children.push(child));
  for (const child of children) yield* declarationsIn(child);
}

function initializerOf(object: ObjectLiteralExpression, name: string): Expression | undefined {
  const property = object.properties.find((one) => isPropertyAssignment(one) && one.name.getText() === name);
  return property && isPropertyAssignment(property) ? property.initializer : undefined;
}

function readProject({ checker, program }: Project): HostContract {
  const { declared, commentOf, write, membersOf } = createTypeWriter(checker);
  const modules: HostContract['modules'] = {};
  const views: HostContract['views'] = {};

  function constantOf(node: Expression | undefined): string {
    const type = node && checker.getTypeAtLocation(node);
    if (!type?.isStringLiteralType()) throw new Error(`Name it by a constant: ${node?.parent.getText()}`);
    return type.value;
  }

  /** The comment above the variable or the property that holds a declaration. */
  function commentAbove(declaration: Node): string {
    let node = declaration;
    while (node.parent && !isVariableDeclaration(node) && !isPropertyAssignment(node)) node = node.parent;
    return isVariableDeclaration(node) || isPropertyAssignment(node)
      ? commentOf(checker.getSymbolAtLocation(node.name))
      : '';
  }

  function moduleOf(name: string): HostModule {
    modules[name] ??= { comment: '', constants: {}, methods: {}, events: {} };
    return modules[name];
  }

  /** Several features can declare their part of one module. */
  function addToModule(name: string, comment: string, members: Members): void {
    const module = moduleOf(name);
    module.comment = [module.comment, comment].filter(Boolean).join(' ');
    for (const [key, member] of Object.entries(members))
      (member.isMethod ? module.methods : module.constants)[key] = member;
  }

  /** What a view's handler receives. */
  function payloadOf(handler: Type): string {
    const [signature] = checker.getSignaturesOfType(handler.getNonNullableType(), SignatureKind.Call);
    const [event] = signature?.getParameters() ?? [];
    return event ? write(checker.getTypeOfSymbol(event)) : 'undefined';
  }

  const eventsOf = (props: Type): Members =>
    Object.fromEntries(
      props
        .getProperties()
        .filter(({ name }) => HANDLER.test(name))
        .map((handler) => {
          const code = `${handler.name}: ${payloadOf(checker.getTypeOfSymbol(handler))}`;
          return [handler.name, { comment: commentOf(handler), code }];
        }),
    );

  const add: Record<string, (call: CallExpression, types: readonly Type[]) => void> = {
    hostEvent(call, [payload]) {
      const name = constantOf(call.arguments[0]);
      const module = call.arguments[1] ? constantOf(call.arguments[1]) : 'VexoraRNHostNavigation';
      if (payload)
        moduleOf(module).events[name] = { comment: commentAbove(call), code: `'${name}': ${write(payload)}` };
    },
    defineHostView(call, [props, commands]) {
      const name = constantOf(call.arguments[0]);
      // The other views come with a library.
      if (!props || !commands || !name.startsWith('Vexora')) return;
      views[name] = {
        comment: commentAbove(call),
        props: membersOf(props, (prop) => !HANDLER.test(prop) && !COMMON_PROPS.has(prop)),
        events: eventsOf(props),
        commands: membersOf(commands),
      };
    },
    createModuleFinder(call, [members]) {
      // Without a type, it only looks the module up.
      if (call.typeArguments && members)
        addToModule(constantOf(call.arguments[0]), commentOf(members.getSymbol()), membersOf(members));
    },
    bindHostModule(call, [members]) {
      const [declaration] = call.arguments;
      if (!members || !declaration || !isObjectLiteralExpression(declaration)) return;
      const methods = initializerOf(declaration, 'methods');
      const kinds = methods && checker.getTypeAtLocation(methods);
      const kindOf = (name: string) => {
        const kind = kinds?.getProperty(name);
        return kind && checker.getTypeOfSymbol(kind);
      };
      // Subscriptions exist in script only: the host sends events.
      const isNative = (name: string) => !['"subscription"', undefined].includes(textOf(kindOf(name)));
      addToModule(
        constantOf(initializerOf(declaration, 'name')),
        commentAbove(call),
        membersOf(members, isNative),
      );
    },
  };
  const textOf = (type: Type | undefined) => type && checker.typeToString(type);

  const isApp = (path: string) => /\/(app|native)\//.test(path) && !path.includes('node_modules');
  for (const path of program.getSourceFileNames().filter(isApp)) {
    // A syntax tree takes far longer to read than a text.
    if (!DECLARATION.test(readFileSync(path, 'utf8'))) continue;
    const file = program.getSourceFile(path);
    for (const call of file ? declarationsIn(file) : [])
      add[call.expression.getText()]?.(call, checker.getResolvedSignature(call).getTypeArguments());
  }

  function membersOfExport(path: string, name: string): Members {
    const exports = checker.getSymbolOfSourceFile(path)?.getExports().values() ?? [];
    const symbol = [...exports].find((one) => one.name === name);
    if (!symbol) throw new Error(`${path} exports no ${name}`);
    return membersOf(checker.getDeclaredTypeOfSymbol(symbol));
  }

  return {
    surfaces: membersOfExport('app/root/surfaces.ts', 'Surfaces'),
    launchInputs: membersOfExport('app/root/launch.ts', 'LaunchInputs'),
    modules,
    views,
    types: [...declared.values()].map(({ comment, code }) => ({ comment, code })),
  };
}

/** Reads the contract from the declarations that the app itself uses, in everything that the phone's bundle contains. */
export function readHostContract(): HostContract {
  const api = new API();
  try {
    const { options } = api.parseConfigFile('tsconfig.json');
    const program = { rootFiles: ['native/index.ts'], compilerOptions: options };
    const [project] = api.createSnapshot({ createPrograms: [program] }).getProjects();
    if (!project) throw new Error('TypeScript has opened no project');
    return readProject(project);
  } finally {
    api.close();
  }
}
