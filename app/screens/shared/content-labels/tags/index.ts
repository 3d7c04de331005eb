export { TheatreDisclosureColumn } from './disclosure-column';
export { hasCclDisclosureTag } from './rules';
export { useBrandedContentDisclosure } from './use-branded-content-disclosure';
