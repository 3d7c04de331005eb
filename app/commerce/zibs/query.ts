import { type DocumentType, graphql } from '#app/graphql';
import { GET_VIEWER_GEO_COUNTRY_QUERY } from '#app/graphql/viewer';

/** The viewer's country. The app requests it at start-up, so the Zibs store finds it in the cache. */
export const ZIBS_STORE_COUNTRY_QUERY = GET_VIEWER_GEO_COUNTRY_QUERY;

export const MWEB_ZIBS_BUY_CARD_OFFERS_QUERY = graphql(`
  query ZibsBuyCardOffers($platform: OfferPlatform!, $countryCode: String!) {
    currentUser {
      id
      zibsBalance
      zibsProducts(platform: $platform, countryCode: $countryCode) {
        id
        amount
        promo { id }
        offers {
          id
          eligibility { isEligible }
          listing {
            chargeModel {
              internal {
                previewPrice {
                  currency exponent isTaxInclusive
                  productPricing { __typename ... on FixedPricing { price tax total } }
                }
              }
            }
          }
        }
      }
    }
  }
`);

export type ZibsOffersAnswer = DocumentType<typeof MWEB_ZIBS_BUY_CARD_OFFERS_QUERY>;
export type ZibsProduct = NonNullable<
  NonNullable<NonNullable<ZibsOffersAnswer['currentUser']>['zibsProducts']>[number]
>;

export const productsOf = (data: ZibsOffersAnswer | undefined): ZibsProduct[] =>
  data?.currentUser?.zibsProducts?.flatMap((product) => product ?? []) ?? [];

export const balanceOf = (data: ZibsOffersAnswer | undefined): number | null =>
  data?.currentUser?.zibsBalance ?? null;
