import {
  type Checker,
  SignatureKind,
  SymbolFlags,
  type Type,
  TypeFlags,
  type Symbol as TypeSymbol,
} from 'typescript/sync';

/** A line of TypeScript, such as "getVolume(): Promise<number>", with the comment above its declaration. */
export interface Line {
  comment: string;
  code: string;
}

export type Members = Record<string, Line & { isMethod?: boolean }>;

export const blockOf = (lines: readonly Line[]): string =>
  lines.length > 0 ? `{\n${lines.map((line) => `${printLine(line)};`).join('\n')}\n}` : '{}';

const COMMENT_WIDTH = 100;

/** The one generic type of the contract, from `app/navigation/preloads.ts`. */
const JSON_TEXT = 'JsonText';

export function printLine({ comment, code }: Line): string {
  if (!comment) return code;
  if (comment.length <= COMMENT_WIDTH) return `/** ${comment} */\n${code}`;
  const lines = comment.match(new RegExp(`.{1,${COMMENT_WIDTH}}(?: |$)`, 'g')) ?? [];
  return `/**\n${lines.map((line) => ` * ${line.trim()}`).join('\n')}\n */\n${code}`;
}

/** Writes types of the app as TypeScript that stands alone: it collects the declarations of the types that they name. */
export function createTypeWriter(checker: Checker) {
  const declared = new Map<string, Line & { type: Type }>();

  const commentOf = (symbol: TypeSymbol | undefined): string =>
    symbol?.getDocumentationComment(checker).replaceAll(/\s+/g, ' ') ?? '';

  const isOurs = (symbol: TypeSymbol): boolean =>
    symbol.declarations.every(({ path }) => !path.includes('node_modules'));

  /** Names the type, and declares it at the first use. */
  function refer(symbol: TypeSymbol, type: Type, declare: () => string): string {
    const { name } = symbol;
    const known = declared.get(name);
    if (known && known.type.id !== type.id)
      throw new Error(`The host's contract has two types named ${name}`);
    if (!known) {
      const declaration = { type, comment: commentOf(symbol), code: '' };
      // Before its members, which may name the type itself.
      declared.set(name, declaration);
      declaration.code = declare();
    }
    return name;
  }

  function writeUnion(types: readonly Type[]): string {
    const has = (flag: TypeFlags) => types.some(({ flags }) => flags & flag);
    const texts = types
      .filter(({ flags }) => !(flags & (TypeFlags.Nullable | TypeFlags.BooleanLiteral)))
      .map(write);
    if (has(TypeFlags.BooleanLiteral)) texts.unshift('boolean');
    // What is undefined here reaches the host as null.
    if (has(TypeFlags.Nullable)) texts.push('null');
    return texts.join(' | ');
  }

  function writeObject(type: Type): string {
    const members = Object.values(membersOf(type));
    const value = type.getStringIndexType();
    if (!value) return blockOf(members);
    if (members.length === 0) return `Record<string, ${write(value)}>`;
    return blockOf([...members, { comment: '', code: `[field: string]: ${write(value)}` }]);
  }

  function writeBody(type: Type): string {
    if (type.isUnionType()) return writeUnion(type.getTypes());
    const isText = type.isIntersectionType() && type.getTypes().some(({ flags }) => flags & TypeFlags.String);
    if (isText || !(type.flags & (TypeFlags.Object | TypeFlags.Intersection)))
      return checker.typeToString(type);
    const item = checker.isArrayType(type) ? type.getNumberIndexType() : undefined;
    if (item) return `(${write(item)})[]`;
    const symbol = type.getSymbol();
    const result = symbol?.name === 'Promise' && checker.getAwaitedType(type);
    if (result) return `Promise<${write(result)}>`;
    if (type.getCallSignatures().length > 0) throw new Error('A host can neither take nor return a function');
    return symbol && type.isClassOrInterface() && isOurs(symbol)
      ? refer(symbol, type, () => `interface ${symbol.name} ${writeObject(type)}`)
      : writeObject(type);
  }

  function write(type: Type): string {
    const alias = type.getAliasSymbol();
    if (!alias || !isOurs(alias)) return writeBody(type);
    const [value] = type.getAliasTypeArguments();
    if (!value) return refer(alias, type, () => `type ${alias.name} = ${writeBody(type)};`);
    if (alias.name !== JSON_TEXT) return writeBody(type);
    declared.set(JSON_TEXT, { type, comment: commentOf(alias), code: `type ${JSON_TEXT}<Value> = string;` });
    return `${JSON_TEXT}<${write(value)}>`;
  }

  function memberOf(symbol: TypeSymbol): Members[string] {
    const { name } = symbol;
    const comment = commentOf(symbol);
    const type = checker.getTypeOfSymbol(symbol);
    const [signature] = checker.getSignaturesOfType(type.getNonNullableType(), SignatureKind.Call);
    if (!signature) {
      // TypeScript takes "unknown" without null for an object.
      const value = type.flags & TypeFlags.Unknown ? type : type.getNonNullableType();
      const isOptional = symbol.flags & SymbolFlags.Optional;
      return { comment, code: isOptional ? `${name}?: ${write(value)}` : `${name}: ${write(type)}` };
    }
    const parameters = signature
      .getParameters()
      // An underscore marks what a substitute ignores.
      .map((parameter) => `${parameter.name.replace('_', '')}: ${write(checker.getTypeOfSymbol(parameter))}`);
    const code = `${name}(${parameters.join(', ')}): ${write(signature.getReturnType())}`;
    return { comment, code, isMethod: true };
  }

  const membersOf = (type: Type, isWanted: (name: string) => boolean = () => true): Members =>
    Object.fromEntries(
      type
        .getProperties()
        .filter(({ name }) => isWanted(name))
        .map((symbol) => [symbol.name, memberOf(symbol)]),
    );

  return { declared, commentOf, write, membersOf };
}
