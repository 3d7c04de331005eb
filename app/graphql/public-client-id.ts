/** Identifies the app to the service. Not a secret: it is in every request. */
export const PUBLIC_CLIENT_ID = 'q0zr5tpa2ujw8yh1dfe7cvb9gsl3mx';
