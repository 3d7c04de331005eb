import { useQuery } from '@apollo/client/react';
import { GET_VIEWER_GEO_COUNTRY_QUERY } from '#app/graphql/viewer';
import { useFact, useMarkGeoCountryResolved, usePublishGeoCountry } from '#app/platform';

export function GeoCountryBridge() {
  const query = useQuery(GET_VIEWER_GEO_COUNTRY_QUERY, { fetchPolicy: 'cache-first' });
  useFact({ name: 'country', query });
  const { data, loading } = query;
  usePublishGeoCountry(data?.requestInfo?.countryCodeAlpha2);
  useMarkGeoCountryResolved(!loading);
  return null;
}
