import { useQuery } from '@apollo/client/react';
import { GET_VIEWER_GEO_COUNTRY_QUERY } from '#app/graphql/viewer';
import { useMarkGeoCountryResolved, usePublishGeoCountry } from '#app/platform';

export function GeoCountryBridge() {
  const { data, loading } = useQuery(GET_VIEWER_GEO_COUNTRY_QUERY, { fetchPolicy: 'cache-first' });
  usePublishGeoCountry(data?.requestInfo?.countryCodeAlpha2);
  useMarkGeoCountryResolved(!loading);
  return null;
}
