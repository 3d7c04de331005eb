import { type DocumentType, graphql } from '#app/graphql';

export const GET_SINGLE_GIFT_PRICING_QUERY = graphql(`
  query GetSingleGiftPricing($channelLogin: String!, $platform: OfferPlatform!, $countryCode: String) {
    user(login: $channelLogin) {
      id
      displayName
      subscriptionProducts {
        id
        tier
        gifting(platform: $platform, countryCode: $countryCode) {
          standard {
            offer {
              id
              eligibility { isEligible }
              tagBindings { key value }
              promotion {
                id
                endAt
                promotionalSKU
                eligibilityFilters { value }
                promoDisplay { discountPercent }
              }
              listing {
                chargeModel {
                  internal { previewPrice { currency exponent price total discount { total } } }
                  external { provider previewSKU }
                }
              }
            }
          }
        }
      }
    }
  }
`);

export type SingleGiftData = DocumentType<typeof GET_SINGLE_GIFT_PRICING_QUERY>;
