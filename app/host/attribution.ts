import { bindHostModule } from './binding';

const attribution = bindHostModule({
  name: 'VexoraAttribution',
  methods: { getBranchId: 'string' },
  substitute: { getBranchId: () => '' },
});

/** What the installation of the app is attributed to; empty when the host can't tell. */
export const getBranchId = attribution.getBranchId;
