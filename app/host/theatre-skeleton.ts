import { bindHostModule } from './binding';

/** What the host draws of a theatre until the script layer has drawn it. */
export const hostTheatreSkeleton = bindHostModule({
  name: 'VexoraRNTheatreSkeleton',
  methods: ['hideSection'],
  substitute: { hideSection(_section: 'metadata') {} },
});
