/** A no-op on phones, where a drag already cancels the press under the finger. */
export function swallowPress(): void {}
