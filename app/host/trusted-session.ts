import { bindHostModule } from './binding';

/** The host's proof that this device has signed in before. With it the login page can skip its second factor. */
export const hostTrustedSession = bindHostModule({
  name: 'VexoraTrustedSession',
  methods: { getToken: 'string' },
  substitute: {
    /** Null on a device without a trusted session. */
    getToken: (): string | null => null,
  },
});
