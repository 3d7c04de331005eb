export { TAG_EXIT_MS, TheatreDisclosureColumn } from './disclosure-column';
export { hasCclDisclosureTag } from './rules';
export { useBrandedContentDisclosure } from './use-branded-content-disclosure';
