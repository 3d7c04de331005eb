import { type DocumentType, graphql } from '#app/graphql';

const NIMBO_OFFER_FRAGMENT = graphql(`
  fragment NimboOffer on Offer {
    id
    eligibility { isEligible }
    tagBindings { key value }
    promotion {
      id
      endAt
      promotionalSKU
      googlePromotionReference
      eligibilityFilters { value }
      promoDisplay { discountPercent }
    }
    listing {
      chargeModel {
        internal {
          plan { interval { unit duration } }
          previewPrice {
            id
            currency
            exponent
            isTaxInclusive
            productPricing {
              __typename
              ... on FixedPricing { price total discount { price total } }
            }
          }
        }
        external { previewSKU self { checkoutSKU } }
      }
    }
  }
`);

export const MWEB_NIMBO_SUBSCRIPTION_PRODUCT_QUERY = graphql(`
  query NimboSubscriptionProduct($platform: OfferPlatform!, $includeWebOffers: Boolean = false) {
    subscriptionProduct(productName: "nimbo") {
      id
      self { benefit { id } }
      offers(platform: $platform) { ...NimboOffer }
      webOffers: offers(platform: WEB) @include(if: $includeWebOffers) { ...NimboOffer }
    }
  }
`);

export const NIMBO_UPSELL_BUTTON_QUERY = graphql(`
  query NimboUpsellButton($platform: OfferPlatform!) {
    subscriptionProduct(productName: "nimbo") {
      id
      self { benefit { id } }
      offers(platform: $platform) {
        id
        eligibility { isEligible }
        listing {
          chargeModel {
            internal {
              previewPrice {
                id
                productPricing {
                  __typename
                  ... on FixedPricing { total discount { total } }
                }
              }
            }
            external { previewSKU self { checkoutSKU } }
          }
        }
        promotion {
          id
          endAt
          promotionalSKU
          googlePromotionReference
          promoDisplay { discountPercent }
          eligibilityFilters { value }
        }
      }
    }
  }
`);

export type NimboOffer = DocumentType<typeof NIMBO_OFFER_FRAGMENT>;

/** The part of an offer that both queries select. */
export type UpsellOffer = NonNullable<
  NonNullable<DocumentType<typeof NIMBO_UPSELL_BUTTON_QUERY>['subscriptionProduct']>['offers']
>[number];

export type Offers<Offer> = readonly (Offer | null)[] | null | undefined;
