import { XMLParser } from 'fast-xml-parser';

export interface XmlElement {
  name: string;
  attributes: Record<string, string | undefined>;
  children: XmlElement[];
  /** The element's own text and CDATA sections, trimmed. Undefined when empty. */
  text: string | undefined;
}

/** A node as the parser gives it: one key for its name, and one for its attributes. */
type RawNode = Record<string, unknown>;

const TEXT = '#text';
const CDATA = '#cdata';
const ATTRIBUTES = ':@';

const parser = new XMLParser({
  preserveOrder: true,
  ignoreAttributes: false,
  attributeNamePrefix: '',
  cdataPropName: CDATA,
  parseTagValue: false,
  trimValues: false,
  // Entities that a document declares can expand to gigabytes. `decode` handles the built-in ones.
  processEntities: false,
});

const BUILT_IN_ENTITIES: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', apos: "'" };
const MAX_CODE_POINT = 0x10ffff;

const decode = (text: string): string =>
  text.replace(
    /&(?:(amp|lt|gt|quot|apos)|#(\d+|x[\da-fA-F]+));/g,
    (entity, name?: string, digits?: string) => {
      if (name) return BUILT_IN_ENTITIES[name] ?? entity;
      const codePoint = Number(`0${digits}`);
      return codePoint <= MAX_CODE_POINT ? String.fromCodePoint(codePoint) : entity;
    },
  );

function toElement(name: string, nodes: RawNode[], attributes: Record<string, string> = {}): XmlElement {
  const children: XmlElement[] = [];
  let text = '';
  for (const { [ATTRIBUTES]: childAttributes, ...node } of nodes) {
    for (const [key, value] of Object.entries(node)) {
      if (key === TEXT) text += decode(value as string);
      else if (key === CDATA) text += (value as RawNode[])[0]?.[TEXT] ?? '';
      else children.push(toElement(key, value as RawNode[], childAttributes as Record<string, string>));
    }
  }
  return {
    name,
    attributes: Object.fromEntries(Object.entries(attributes).map(([key, value]) => [key, decode(value)])),
    children,
    text: text.trim() || undefined,
  };
}

/** Reads a document as an element whose child is the root. Undefined when the text isn't readable. */
export function readXml(xml: string): XmlElement | undefined {
  try {
    return toElement('', parser.parse(xml));
  } catch {
    return undefined;
  }
}

/** Every element at a path below `element`, such as "Creatives/Creative", in document order. */
export const findAll = (element: XmlElement | undefined, path: string): XmlElement[] =>
  path
    .split('/')
    .reduce(
      (parents, name) => parents.flatMap(({ children }) => children.filter((child) => child.name === name)),
      element ? [element] : [],
    );

export const find = (element: XmlElement | undefined, path: string): XmlElement | undefined =>
  findAll(element, path)[0];
