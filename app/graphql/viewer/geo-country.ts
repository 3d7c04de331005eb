import { graphql } from '../generated';

export const GET_VIEWER_GEO_COUNTRY_QUERY = graphql(`
  query GetViewerGeoCountry {
    requestInfo {
      countryCodeAlpha2
    }
  }
`);
