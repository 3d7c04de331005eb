/** Returns whether the text was copied. Uses the copy command, which web views allow without a permission. */
export function copyTextToClipboard(text: string): boolean {
  const focused = document.activeElement;
  const field = document.createElement('textarea');
  // 12pt is the smallest font at which a phone doesn't zoom in on the field.
  field.style.cssText =
    'position:fixed;top:0;left:0;width:2em;height:2em;font-size:12pt;border:none;outline:none;box-shadow:none;background:transparent';
  field.value = text;
  document.body.append(field);
  try {
    field.select();
    return document.execCommand('copy');
  } catch {
    return false;
  } finally {
    field.remove();
    if (focused instanceof HTMLElement) focused.focus({ preventScroll: true });
  }
}
