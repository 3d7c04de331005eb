/** Opens the host's developer menu. Its code loads on first use, since it names the app's simulators. */
export async function openDeveloperMenu(): Promise<void> {
  (await import('./menu')).showDeveloperMenu();
}

/** F2 opens the menu over any screen, also when the app runs alone. */
export function playDeveloperMenu(): void {
  window.addEventListener('keydown', ({ key }) => {
    if (key === 'F2') void openDeveloperMenu();
  });
}
