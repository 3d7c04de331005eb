export { PreviewOtaTab } from './preview-ota-tab';
