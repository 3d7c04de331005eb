/** Creates a DOM element. The host's own screens are plain DOM, since they are no part of the app. */
export function element<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  properties: Partial<HTMLElementTagNameMap[Tag]> = {},
  ...children: (Node | string)[]
): HTMLElementTagNameMap[Tag] {
  const created = Object.assign(document.createElement(tag), properties);
  created.append(...children);
  return created;
}

export const button = (onclick: () => void, ...children: (Node | string)[]): HTMLButtonElement =>
  element('button', { type: 'button', onclick }, ...children);
