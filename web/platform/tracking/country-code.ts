import { useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';
import { pageConfig } from '../core';

const REQUEST_INFO_QUERY = graphql(`
  query TrackingManager_RequestInfo {
    requestInfo {
      countryCode
      ipAddress
    }
  }
`);

/** The viewer's country: from the document where the serving layer knew it, else from the service. */
export function useCountryCodeFromIP(): {
  countryCodeFromIP: string | undefined;
  isCountryCodeLoading: boolean;
} {
  const known = pageConfig().countryCode;
  const { data, loading } = useQuery(REQUEST_INFO_QUERY, { skip: Boolean(known) });
  return {
    countryCodeFromIP: known || data?.requestInfo?.countryCode || undefined,
    isCountryCodeLoading: loading,
  };
}
