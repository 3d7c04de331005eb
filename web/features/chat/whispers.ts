/** The id of two users' conversation, the same from either side. */
export const whisperThreadID = (first: string, second: string): string =>
  Number.parseInt(second, 10) < Number.parseInt(first, 10) ? `${second}_${first}` : `${first}_${second}`;

export const whisperThreadOpened = <Data>(data: Data, contentWidth: number) =>
  ({ type: 'whispers.THREAD_OPENED', data, contentWidth }) as const;

export const whisperLimit = (): number => 1000;
