/*
 * Asks the server about a channel's subscriptions: one query for the viewer's benefit alone, and a
 * fuller one for the subscribe button.
 */
import { useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';

const SUBSCRIPTION_BENEFIT_QUERY = graphql(`
  query HasSubscriptionBenefit($login: String!) {
    user(login: $login) {
      id
      self {
        subscriptionBenefit {
          id
        }
      }
    }
  }
`);

/**
 * Also fetches the products and the viewer's `hasAurix`, so the button needs a single request.
 */
export const SUBSCRIBE_BUTTON_QUERY = graphql(`
  query SubscribeButton_Channel($login: String!) {
    currentUser {
      id
      hasAurix
    }
    user(login: $login) {
      id
      displayName
      subscriptionProducts {
        id
        name
        tier
      }
      self {
        subscriptionBenefit {
          id
        }
      }
    }
  }
`);

/** Whether the viewer subscribes to a channel. False while the query loads, and after it has failed. */
export function useHasSubscriptionBenefit(login: string): boolean {
  // With 'cache-first', a complete cached answer is used without a request.
  const { data } = useQuery(SUBSCRIPTION_BENEFIT_QUERY, { variables: { login }, fetchPolicy: 'cache-first' });
  return Boolean(data?.user?.self?.subscriptionBenefit);
}
