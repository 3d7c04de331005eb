import { useStore } from 'zustand';
import { SupportPanel } from './on-demand';
import { supportPanelStore } from './support-store';

/** The support panel's place on a page that has a right column. */
export default function SupportPanelContainer() {
  const content = useStore(supportPanelStore, (state) => state.content);
  return content && <SupportPanel {...content} />;
}
