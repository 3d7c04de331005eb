import { createIntl } from 'react-intl';
import { expect, it, vi } from 'vitest';
import type { Campaign } from '#app/pubsub';
import { promotionSubtitle } from './texts';

it.each([
  ['2026-12-28T20:00:00Z', 'h12', /^Ends January 1$/],
  ['2027-01-01T04:00:00Z', 'h12', /^Last call! Ends January 1\D+12:00\sAM$/],
  ['2027-01-01T04:00:00Z', 'h23', /^Last call! Ends January 1\D+00:00$/],
] as const)(
  'promotionSubtitle: a sale that ends at midnight, seen at %s by a clock of %s',
  (now, hourCycle, text) => {
    vi.useFakeTimers({ now: Date.parse(now) });
    const campaign = { endDate: '2027-01-01T08:00:00Z' } as Campaign;
    expect(promotionSubtitle(createIntl({ locale: 'en' }), campaign, hourCycle)).toMatch(text);
  },
);
