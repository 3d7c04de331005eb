/*
 * Checks that `charge` books a receipt once and refuses purchases that don't fit the offer or the
 * buyer. Each case gets a fresh world from `setUp`, and the ledger's size shows whether anything
 * was booked.
 */
import { expect, test } from 'vitest';
import type { StorePurchase } from '#app/commerce/core';
import { createContext } from '../../context';
import { createWorld, requireUser } from '../../world';
import { domains } from '..';
import { ledgerOf } from '../commerce';
import { charge } from './payments';

/**
 * `change` is spread last and replaces whole fields, so a changed `skuDetails` leaves nothing of
 * the default one.
 */
function setUp(channel: string, change: Partial<StorePurchase> = {}, buyer = 'me') {
  const service = createContext(createWorld(), domains);
  const { world } = service;
  const purchase = {
    productType: 'recurringSub',
    offerID: `${requireUser(world, channel).id}-1000-1m-ANDROID`,
    skuDetails: { sku: `sub.${channel}.1000.1m` },
    currency: 'USD',
    exponent: 2,
    total: 649,
    ...change,
  } as StorePurchase;
  return {
    ledger: ledgerOf(world),
    // No dialog was opened for this receipt, so `charge` finds no payment and takes the path that
    // quotes the purchase afresh.
    pay: (as = buyer) => charge(service, world.userByLogin(as), 'receipt', purchase),
  };
}

test('charge books a repeated receipt once, and refuses it from anybody else', () => {
  const { pay, ledger } = setUp('pax');
  pay();
  pay();
  expect(() => pay('orla')).toThrow(/Somebody else/);
  expect(ledger.size).toBe(1);
});

// Each row spoils one thing about a purchase: 599 instead of the total of 649, say, or another
// channel's SKU beside pax's offer.
test.each([
  ['pax', {}, '', /signed in/],
  ['pax', { total: 599 }, 'me', /price/],
  ['pax', { skuDetails: { sku: 'sub.orla.1000.1m' } }, 'me', /SKU/],
  ['sable', {}, 'me', /already/],
])('charge in %s refuses %j from "%s"', (channel, change, buyer, reason) => {
  const { pay, ledger } = setUp(channel, change, buyer);
  expect(pay).toThrow(reason);
  expect(ledger.size).toBe(0);
});
