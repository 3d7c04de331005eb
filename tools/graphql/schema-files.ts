import { type FieldDefinitionNode, Kind, parse, print, Source } from 'graphql';

export type ShapeKind = 'type' | 'input' | 'enum' | 'union' | 'scalar';

export interface Field {
  /** The field's type; empty for the values of an enum and the members of a union. */
  type: string;
  args: Map<string, string>;
  /** The field's definition in the schema's files. A new field has none. */
  node?: FieldDefinitionNode | undefined;
  isNew: boolean;
}

export interface Shape {
  kind: ShapeKind;
  fields: Map<string, Field>;
  isNew: boolean;
  /** Where new fields go. */
  place?: Place;
}

/** A point inside a type's braces, after its last field. */
interface Place {
  file: string;
  end: number;
}

const KINDS: Record<string, ShapeKind> = {
  [Kind.OBJECT_TYPE_DEFINITION]: 'type',
  [Kind.OBJECT_TYPE_EXTENSION]: 'type',
  [Kind.INTERFACE_TYPE_DEFINITION]: 'type',
  [Kind.INPUT_OBJECT_TYPE_DEFINITION]: 'input',
  [Kind.INPUT_OBJECT_TYPE_EXTENSION]: 'input',
  [Kind.ENUM_TYPE_DEFINITION]: 'enum',
  [Kind.ENUM_TYPE_EXTENSION]: 'enum',
  [Kind.UNION_TYPE_DEFINITION]: 'union',
  [Kind.UNION_TYPE_EXTENSION]: 'union',
  [Kind.SCALAR_TYPE_DEFINITION]: 'scalar',
};

/** Each domain's file extends these with its own queries and mutations. */
const ROOTS = ['Query', 'Mutation'];

/** The types of a schema that lies in several files, and what is added to them. */
export class SchemaFiles {
  readonly shapes = new Map<string, Shape>();
  /** Where the files extend a root, by its name and the file's. */
  private readonly rootPlaces = new Map<string, Place>();
  /** What was added, for people to read. */
  readonly added: string[] = [];
  private readonly newArguments: { file: string; at: number; text: string }[] = [];

  constructor(
    private readonly files: ReadonlyMap<string, string>,
    /** Takes the new types, and the new fields of types that have no body anywhere else. */
    private readonly draftsFile: string,
  ) {
    for (const name of ['ID', 'String', 'Int', 'Float', 'Boolean']) {
      this.shapes.set(name, { kind: 'scalar', fields: new Map(), isNew: false });
    }
    for (const [file, text] of files) this.read(file, text);
  }

  private read(file: string, text: string): void {
    for (const node of parse(new Source(text, file)).definitions) {
      const kind = KINDS[node.kind];
      if (!kind || !('name' in node) || !node.name || !node.loc) continue;
      const shape: Shape = this.shapes.get(node.name.value) ?? { kind, fields: new Map(), isNew: false };
      this.shapes.set(node.name.value, shape);
      const { end } = node.loc;
      const hasBody = kind === 'union' || text[end - 1] === '}';
      const place = { file, end: kind === 'union' ? end : end - 1 };
      if (hasBody && ROOTS.includes(node.name.value)) this.rootPlaces.set(node.name.value + file, place);
      else if (hasBody && (file === this.draftsFile || !node.kind.endsWith('Extension'))) shape.place = place;
      for (const member of [
        ...('fields' in node ? (node.fields ?? []) : []),
        ...('values' in node ? (node.values ?? []) : []),
        ...('types' in node ? (node.types ?? []) : []),
      ]) {
        const isField = member.kind === Kind.FIELD_DEFINITION;
        const args = isField ? (member.arguments ?? []) : [];
        shape.fields.set(member.name.value, {
          type: 'type' in member ? print(member.type) : '',
          args: new Map(args.map((arg) => [arg.name.value, print(arg.type)])),
          node: isField ? member : undefined,
          isNew: false,
        });
      }
    }
  }

  /** The type of this name, made when there is none. */
  shape(name: string, kind: ShapeKind): Shape {
    const known = this.shapes.get(name);
    if (known) return known;
    const shape: Shape = { kind, fields: new Map(), isNew: true };
    this.shapes.set(name, shape);
    this.added.push(`${kind} ${name}`);
    return shape;
  }

  addField(owner: string, name: string, type = '', kind: ShapeKind = 'type'): Field {
    const shape = this.shape(owner, kind);
    const field: Field = { type, args: new Map(), isNew: true };
    shape.fields.set(name, field);
    if (!shape.isNew) this.added.push(`${owner}.${name}${type && `: ${type}`}`);
    return field;
  }

  addArgument(field: Field, name: string, type: string): void {
    field.args.set(name, type);
    const { node } = field;
    if (!node?.loc) return;
    this.added.push(`${node.name.value}(${name}: ${type})`);
    const last = node.arguments?.at(-1)?.loc?.end;
    // A field without arguments gets each new one in brackets of its own. `changes` joins them into one list.
    this.newArguments.push({
      file: node.loc.source.name,
      at: last ?? node.name.loc?.end ?? 0,
      text: last === undefined ? `(${name}: ${type})` : `, ${name}: ${type}`,
    });
  }

  /** Where a root's new field goes: to the type that it returns, if that file extends the root. */
  private rootPlaceOf(root: string, { type }: Field): Place | undefined {
    const file = this.shapes.get(type.replace(/[[\]!]/g, ''))?.place?.file ?? this.draftsFile;
    return this.rootPlaces.get(root + file) ?? this.rootPlaces.get(root + this.draftsFile);
  }

  /** The new text of every file that changes. */
  changes(): Map<string, string> {
    const inserts = new Map<string, Map<number, string>>();
    const insert = (file: string, at: number, text: string) => {
      const ofFile = inserts.get(file) ?? new Map<number, string>();
      inserts.set(file, ofFile.set(at, ((ofFile.get(at) ?? '') + text).replaceAll(')(', ', ')));
    };
    for (const { file, at, text } of this.newArguments) insert(file, at, text);
    let drafts = '';
    for (const [name, { kind, fields, place, isNew }] of this.shapes) {
      const members: string[] = [];
      let body = '';
      for (const [member, field] of fields) {
        if (!field.isNew) continue;
        const line = `  ${member}${written(field)}\n`;
        const fieldPlace = ROOTS.includes(name) ? this.rootPlaceOf(name, field) : place;
        if (fieldPlace) {
          insert(fieldPlace.file, fieldPlace.end, kind === 'union' ? ` | ${member}` : line);
        } else {
          members.push(member);
          body += line;
        }
      }
      if (!isNew && members.length === 0) continue;
      if (kind === 'scalar') drafts += `\nscalar ${name}\n`;
      else if (kind === 'union') drafts += `\nunion ${name} = ${members.join(' | ')}\n`;
      else drafts += `\n${isNew ? '' : 'extend '}${kind} ${name} {\n${body}}\n`;
    }
    if (drafts) insert(this.draftsFile, (this.files.get(this.draftsFile) ?? '').length, drafts);

    return new Map(
      [...inserts].map(([file, ofFile]) => {
        const old = this.files.get(file) ?? '';
        const backwards = [...ofFile].sort(([a], [b]) => b - a);
        return [file, backwards.reduce((text, [at, more]) => text.slice(0, at) + more + text.slice(at), old)];
      }),
    );
  }
}

function written({ type, args }: Field): string {
  const inside = [...args].map(([name, argType]) => `${name}: ${argType}`).join(', ');
  return `${inside && `(${inside})`}${type && `: ${type}`}`;
}
