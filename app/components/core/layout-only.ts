/** Props for a view that only arranges others: screen readers go straight to what is in it. */
export const LAYOUT_ONLY_A11Y = { accessible: false, importantForAccessibility: 'no' } as const;
