/** On a phone a drag takes the touch away from what lies under the finger. */
export function swallowPress(): void {}
