export { ClipEditorPortalWebView } from './clip-editor-portal-web-view';
