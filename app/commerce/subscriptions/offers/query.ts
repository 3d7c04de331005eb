import { type DocumentType, graphql } from '#app/graphql';
import { deviceBillingPlatform } from '../../core';

const SUPPORT_OFFER_FRAGMENT = graphql(`
  fragment SupportOffer on Offer {
    id
    platform
    quantity { min max }
    listing {
      chargeModel {
        internal {
          plan { interval { duration } }
          previewPrice {
            currency
            exponent
            isTaxInclusive
            productPricing {
              __typename
              ... on FixedPricing { price tax total discount { price tax total } }
            }
          }
        }
        external { provider previewSKU }
      }
    }
    promotion {
      id
      endAt
      googlePromotionReference
      promotionalSKU
      eligibilityFilters { value }
      promoDisplay { discountPercent discountPrices { currencyCode minorUnits amount } }
    }
    promotions {
      id
      quantity { min max }
      promoDisplay { discountPercent discountPrices { currencyCode minorUnits amount } }
    }
    eligibility { isEligible promotionInstance { id } }
    tagBindings { key value }
  }
`);

export const GET_SUBSCRIPTION_PRICING_QUERY = graphql(`
  query GetSubscriptionPricing(
    $channelLogin: String!
    $countryCode: String
    $platform: OfferPlatform!
    $includeWebPricing: Boolean!
  ) {
    user(login: $channelLogin) {
      id
      login
      displayName
      self {
        subscriptionBenefit {
          id
          tier
          platform
          thirdPartySKU
          purchasedWithAurix
          isDNRd
          renewsAt
          endsAt
          gift { isGift }
        }
      }
      subscriptionProducts {
        id
        name
        tier
        offers(platform: $platform, countryCode: $countryCode) { ...SupportOffer }
        gifting(platform: $platform, countryCode: $countryCode) { community { offer { ...SupportOffer } } }
        webOffers: offers(platform: WEB, countryCode: $countryCode) @include(if: $includeWebPricing) {
          ...SupportOffer
        }
        webGifting: gifting(platform: WEB, countryCode: $countryCode) @include(if: $includeWebPricing) {
          community { offer { ...SupportOffer } }
        }
      }
    }
  }
`);

/** The variables of the prefetch. A reader that uses the same ones finds its response in the cache. */
export const pricingVariables = (channelLogin: string) => ({
  channelLogin,
  countryCode: null,
  platform: deviceBillingPlatform(),
  includeWebPricing: false,
});

export type PricingData = DocumentType<typeof GET_SUBSCRIPTION_PRICING_QUERY>;
export type SupportOffer = DocumentType<typeof SUPPORT_OFFER_FRAGMENT>;
export type SubscriptionProduct = NonNullable<
  NonNullable<NonNullable<PricingData['user']>['subscriptionProducts']>[number]
>;

export const productsOf = (data: PricingData | undefined): SubscriptionProduct[] =>
  data?.user?.subscriptionProducts?.filter((product) => product !== null) ?? [];

export type GiftingField = 'gifting' | 'webGifting';

export const communityOffersOf = (
  product: SubscriptionProduct,
  field: GiftingField = 'gifting',
): SupportOffer[] => product[field]?.community?.flatMap(({ offer }) => offer ?? []) ?? [];
