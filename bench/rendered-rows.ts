/** Counts the rows that mounted or re-rendered since the last call: React gives their elements new props. Runs in the page. */
export const countRenderedRows = (selector: string) => `(() => {
  const seen = (globalThis.seenProps ??= new WeakMap());
  const hasChanged = (element) => {
    const props = element[Object.keys(element).find((key) => key.startsWith('__reactProps'))];
    const before = seen.get(element);
    seen.set(element, props);
    return before !== props;
  };
  const rows = [...document.querySelectorAll(${JSON.stringify(selector)})];
  const changed = rows.filter((row) => [row, ...row.querySelectorAll('*')].filter(hasChanged).length > 0);
  return changed.length + ' of ' + rows.length;
})()`;

export const COUNT_RENDERED_ROWS = countRenderedRows('[data-testid="chat-message"]');
