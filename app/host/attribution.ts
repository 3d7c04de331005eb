import { bindHostModule } from './binding';

const attribution = bindHostModule({
  name: 'VexoraAttribution',
  methods: ['getBranchId'],
  substitute: { getBranchId: () => '' },
});

/** What the installation of the app is attributed to; empty when the host can't tell. */
export function getBranchId(): string {
  try {
    return attribution.getBranchId() || '';
  } catch {
    return '';
  }
}
