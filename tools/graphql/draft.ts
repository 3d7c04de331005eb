import {
  type DefinitionNode,
  type FieldNode,
  type FragmentDefinitionNode,
  Kind,
  type OperationDefinitionNode,
  parse,
  print,
  type SelectionNode,
  type SelectionSetNode,
  type ValueNode,
  visit,
} from 'graphql';
import { isPlural, KNOWN_HOLDERS, leafType, pascal, singular } from './guess';
import { type Field, SchemaFiles } from './schema-files';

/** Field names too vague to name a type, so the owner's name goes in front: `UserSelf`. */
const VAGUE =
  /^(self|node|item|content|error|detail|result|entry|option|setting|value|data|config|metadata)s?$/i;
const VAGUE_ARGUMENT = /^(size|type|sort|order|filter|params|input|criteria|options|states?)$/;

type Variables = ReadonlyMap<string, string>;

const nameOf = (type: string): string => type.replace(/[[\]!]/g, '');

const isOperation = (node: DefinitionNode): node is OperationDefinitionNode =>
  node.kind === Kind.OPERATION_DEFINITION;
const isFragment = (node: DefinitionNode): node is FragmentDefinitionNode =>
  node.kind === Kind.FRAGMENT_DEFINITION;

/**
 * Adds to a schema what the texts ask for and it lacks. Fields and arguments go where their type stands, a query or a
 * mutation beside the type that it returns, and new types to `draftsFile`. `changed` holds the new text of the files
 * that changed.
 */
export function draftSchema(files: ReadonlyMap<string, string>, texts: string[], draftsFile: string) {
  const schema = new SchemaFiles(files, draftsFile);
  const definitions = texts.flatMap((text) => parse(text, { noLocation: true }).definitions);
  const fragments = new Map(definitions.filter(isFragment).map((node) => [node.name.value, node]));

  const spreadTypeOf = (selections: readonly SelectionNode[]) =>
    selections
      .map(
        (one) => one.kind === Kind.FRAGMENT_SPREAD && fragments.get(one.name.value)?.typeCondition.name.value,
      )
      .find((type) => type);
  /** Types by field name, as any text's fragments show them. They serve the texts that spread no fragment there. */
  const spreadTypes = new Map<string, string>();
  for (const definition of definitions) {
    visit(definition, {
      Field({ name, selectionSet }) {
        const type = selectionSet && spreadTypeOf(selectionSet.selections);
        if (type) spreadTypes.set(name.value, type);
      },
    });
  }

  /** The type of what an operation writes as an argument. */
  function typeOfValue(value: ValueNode, name: string, variables: Variables): string {
    switch (value.kind) {
      case Kind.VARIABLE:
        return (variables.get(value.name.value) ?? 'String').replace(/!$/, '');
      case Kind.INT:
        return 'Int';
      case Kind.FLOAT:
        return 'Float';
      case Kind.BOOLEAN:
        return 'Boolean';
      case Kind.LIST:
        return value.values[0]
          ? `[${typeOfValue(value.values[0], singular(name), variables)}!]`
          : '[String!]';
      case Kind.ENUM:
        return pascal(name);
      case Kind.OBJECT:
        return `${pascal(name).replace(/Input$/, '')}Input`;
      default:
        return 'String';
    }
  }

  /** Adds the enum values and the fields of inputs that a written value shows. */
  function learnValue(value: ValueNode, type: string, variables: Variables): void {
    const name = nameOf(type);
    if (value.kind === Kind.LIST) for (const one of value.values) learnValue(one, type, variables);
    if (value.kind === Kind.ENUM) {
      const { kind, fields } = schema.shape(name, 'enum');
      if (kind === 'enum' && !fields.has(value.value)) schema.addField(name, value.value);
    }
    if (value.kind === Kind.OBJECT && schema.shape(name, 'input').kind === 'input') {
      for (const { name: key, value: inner } of value.fields) {
        const known = schema.shapes.get(name)?.fields.get(key.value);
        const field = known ?? schema.addField(name, key.value, typeOfValue(inner, key.value, variables));
        learnValue(inner, field.type, variables);
      }
    }
  }

  function learnArguments(field: Field, node: FieldNode, variables: Variables): void {
    for (const { name, value } of node.arguments ?? []) {
      const fullName = VAGUE_ARGUMENT.test(name.value) ? node.name.value + pascal(name.value) : name.value;
      const known = field.args.get(name.value);
      const type = known ?? typeOfValue(value, fullName, variables);
      if (!known) schema.addArgument(field, name.value, type);
      learnValue(value, type, variables);
    }
  }

  function connectionOf(item: string): string {
    const name = `${item}Connection`;
    if (!schema.shapes.has(name)) {
      schema.addField(name, 'edges', `[${item}Edge]`);
      schema.addField(name, 'pageInfo', 'PageInfo');
      schema.addField(`${item}Edge`, 'cursor', 'Cursor');
      schema.addField(`${item}Edge`, 'node', item);
    }
    return name;
  }

  /** The type of a field that holds an object, from what is asked of it, else from its name. */
  function typeOfObject(owner: string, name: string, { selections }: SelectionSetNode): string {
    const listed = (type: string) => (isPlural(name) || name === 'edges' ? `[${type}]` : type);
    const fields = new Map(
      selections.filter((one) => one.kind === Kind.FIELD).map((one) => [one.name.value, one.selectionSet]),
    );
    const item = fields
      .get('edges')
      ?.selections.find((one): one is FieldNode => one.kind === Kind.FIELD && one.name.value === 'node');
    if (item?.selectionSet) {
      return connectionOf(nameOf(typeOfObject(owner, singular(name), item.selectionSet)));
    }
    const members = selections.flatMap((one) =>
      one.kind === Kind.INLINE_FRAGMENT && one.typeCondition ? [one.typeCondition.name.value] : [],
    );
    if (members.length > 0) {
      const union = owner + pascal(singular(name));
      for (const member of members) {
        if (!schema.shape(union, 'union').fields.has(member)) schema.addField(union, member);
      }
      return listed(union);
    }
    const spread = spreadTypeOf(selections) ?? (VAGUE.test(name) ? undefined : spreadTypes.get(name));
    if (spread) return listed(spread);
    const keys = [...fields.keys()].filter((key) => !key.startsWith('__'));
    const fits = (type: string) => keys.every((key) => schema.shapes.get(type)?.fields.has(key));
    const plain = pascal(singular(name));
    if (owner === 'Mutation') return `${plain}Payload`;
    if (fields.has('login')) return listed('User');
    const holder = KNOWN_HOLDERS.find(([pattern, type]) => pattern.test(name) && fits(type));
    if (holder) return listed(holder[1]);
    // "winningOutcome" is an Outcome.
    const suffix = [...schema.shapes.keys()].find(
      (type) => plain.endsWith(type) && type !== plain && fits(type),
    );
    if (suffix && keys.includes('id')) return listed(suffix);
    const taken = schema.shapes.get(plain);
    const isSame = !taken || fits(plain) || (taken.fields.has('id') && keys.includes('id'));
    return listed(isSame && !VAGUE.test(name) ? plain : owner.replace(/Payload$/, '') + plain);
  }

  function learnSelections(owner: string, { selections }: SelectionSetNode, variables: Variables): void {
    for (const node of selections) {
      if (node.kind === Kind.INLINE_FRAGMENT) {
        learnSelections(node.typeCondition?.name.value ?? owner, node.selectionSet, variables);
      }
      if (node.kind !== Kind.FIELD || node.name.value.startsWith('__')) continue;
      const { name, selectionSet } = node;
      const field =
        schema.shapes.get(owner)?.fields.get(name.value) ??
        schema.addField(
          owner,
          name.value,
          selectionSet ? typeOfObject(owner, name.value, selectionSet) : leafType(name.value),
        );
      learnArguments(field, node, variables);
      if (selectionSet) learnSelections(nameOf(field.type), selectionSet, variables);
    }
  }

  // A fragment may use the variables of any operation that spreads it.
  const everyVariable = new Map<string, string>();
  for (const operation of definitions.filter(isOperation)) {
    const variables = new Map<string, string>();
    for (const { variable, type, defaultValue } of operation.variableDefinitions ?? []) {
      variables.set(variable.name.value, print(type));
      everyVariable.set(variable.name.value, print(type));
      if (defaultValue) learnValue(defaultValue, print(type), variables);
      // A variable doesn't show the fields of its type. A scalar accepts any value until somebody writes them.
      schema.shape(nameOf(print(type)), 'scalar');
    }
    learnSelections(pascal(operation.operation), operation.selectionSet, variables);
  }
  for (const { typeCondition, selectionSet } of fragments.values()) {
    learnSelections(typeCondition.name.value, selectionSet, everyVariable);
  }
  return { changed: schema.changes(), added: schema.added };
}
