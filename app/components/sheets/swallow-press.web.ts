/** The mouse button that ends a drag would also press what lies under it. */
export function swallowPress(): void {
  const swallow = (event: Event) => event.stopPropagation();
  addEventListener('click', swallow, true);
  setTimeout(() => removeEventListener('click', swallow, true));
}
