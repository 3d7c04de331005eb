import { bindHostModule } from './binding';

/** The host's in-app surveys. */
export const sprig = bindHostModule({
  name: 'VexoraRNSprig',
  methods: { trackEventForSurvey: 'nothing' },
  substitute: { trackEventForSurvey(_event: string, _properties: Record<string, string>) {} },
});
