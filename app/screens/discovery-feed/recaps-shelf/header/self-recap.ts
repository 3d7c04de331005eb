import { type RecapItem, useOpenRecapEditor, useRecapEditorAvailability } from '../data';

/** The actions on the viewer's own recap, if they can edit it. */
export function useRecapsShelfSelfRecapActions(
  selfRecap: RecapItem | null,
  beforeEdit: (item: RecapItem) => void,
) {
  const openEditor = useOpenRecapEditor('click_from_feed');
  const editor = useRecapEditorAvailability(selfRecap !== null);

  const canEdit = selfRecap?.creatorId != null && editor.isAvailable;
  const edit = (item: RecapItem) => () => {
    beforeEdit(item);
    if (item.creatorId !== null) openEditor(item.creatorId, item.streamStartAt);
  };
  return {
    onEditSelfRecap: canEdit ? edit(selfRecap) : undefined,
    composerPending: editor.isPending,
    canEdit,
  };
}
