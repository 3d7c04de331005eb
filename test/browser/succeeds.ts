/** Whether a step worked, for a poll that repeats the step until it does. */
export const succeeds = (step: Promise<unknown>): Promise<boolean> =>
  step.then(
    () => true,
    () => false,
  );
