/*
 * Holds the values that checkout pieces share: a tab or mode name, the subscription lengths, and
 * the query that follows an Aurix purchase order.
 */
import { graphql } from '#app/graphql';
import type { ValueOf } from '#web/core-ui/theme';

export const SUB_TOKENS = 'subtokens';

export const MultiMonthLength = { One: 1, Three: 3, Six: 6 } as const;
export type MultiMonthLength = ValueOf<typeof MultiMonthLength>;

/** Converts a number of months. Any length that isn't sold counts as one month. */
export const toMultiMonthLength = (months: number): MultiMonthLength =>
  months === MultiMonthLength.Three || months === MultiMonthLength.Six ? months : MultiMonthLength.One;

export const AURIX_SUB_PURCHASE_QUERY = graphql(`
  query AurixSubPurchase($purchaseOrderID: ID!, $includeOrder: Boolean!) {
    currentUser {
      id
      purchaseOrder(id: $purchaseOrderID) @include(if: $includeOrder) {
        id
        actionTokenID
        failureReason
        state
      }
    }
  }
`);
