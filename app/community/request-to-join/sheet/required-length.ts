import type { MessageDescriptor } from 'react-intl';

function textsByLength<Key extends string>(lengths: readonly (readonly [length: number, key: Key])[]) {
  const keys = new Map(lengths);
  return (texts: Record<Key, MessageDescriptor>, length: number): MessageDescriptor | undefined => {
    const key = keys.get(length);
    return key && texts[key];
  };
}

/** Picks the text for how many minutes a queue wants viewers to have followed. Creators choose from these lengths. */
export const followLengthText = textsByLength([
  [10, 'follow10Minutes'],
  [30, 'follow30Minutes'],
  [60, 'follow1Hour'],
  [1440, 'follow1Day'],
  [10080, 'follow1Week'],
  [43200, 'follow1Month'],
  [129600, 'follow3Months'],
]);

/** Picks the text for how many months a queue wants viewers to have subscribed. */
export const subLengthText = textsByLength([
  [3, 'sub3Months'],
  [6, 'sub6Months'],
  [9, 'sub9Months'],
  [12, 'sub1Year'],
  [24, 'sub2Years'],
  [36, 'sub3Years'],
]);
