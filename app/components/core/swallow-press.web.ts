/** Swallows the click that ends a mouse drag, which would press the element under it. */
export function swallowPress(): void {
  const swallow = (event: Event) => event.stopPropagation();
  addEventListener('click', swallow, true);
  setTimeout(() => removeEventListener('click', swallow, true));
}
