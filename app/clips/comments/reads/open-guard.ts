/** Tells responses that still matter from those requested before the last `abandon`. */
export function createOpenGuard() {
  let generation = 1;
  return {
    current: () => generation,
    isCurrent: (noted: number) => noted === generation,
    abandon(): void {
      generation += 1;
    },
  };
}

export type OpenGuard = ReturnType<typeof createOpenGuard>;
