import { bindHostModule } from './binding';

/** What the installation of the app is attributed to. */
const attribution = bindHostModule({
  name: 'VexoraAttribution',
  methods: { getBranchId: 'string' },
  substitute: {
    /** Empty if the host can't tell. */
    getBranchId: (): string => '',
  },
});

/** What the installation of the app is attributed to; empty when the host can't tell. */
export const getBranchId = attribution.getBranchId;
