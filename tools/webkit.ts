import { canInstall, install, onPath } from './debian.ts';

/** Whether Safari's engine can be driven on this machine, with a screen that nobody sees. */
export const hasWebkit = () => ['WebKitWebDriver', 'Xvfb'].every((program) => onPath(program).length > 0);

/** Installs Debian's build of the engine where that is allowed. Elsewhere the journeys in it are left out. */
export async function provideWebkit(): Promise<void> {
  if (!hasWebkit() && canInstall())
    await install("Safari's engine", 'webkit2gtk-driver', 'xvfb').catch(() => undefined);
  if (!hasWebkit()) console.log("Safari's engine can't be had here, so nothing is tried in it.");
}
