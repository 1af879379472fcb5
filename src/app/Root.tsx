import { useEffect, useState, type ComponentType } from 'react';

import { keyValue } from '@/platform/store';

import { Ground } from './Ground';

/**
 * The first view, in the colour of the launch picture. The app itself is only evaluated once the
 * saved brightness is known, since the staff palette takes it up when it is first set up.
 */
export function Root() {
  const [App, setApp] = useState<ComponentType | null>(null);
  useEffect(() => {
    void publishStoredMode().then(() => {
      // eslint-disable-next-line @typescript-eslint/no-require-imports -- evaluated now, not earlier
      const { App: loaded } = require('./App') as typeof import('./App');
      setApp(() => loaded);
    });
  }, []);
  return App ? <App /> : <Ground />;
}

async function publishStoredMode() {
  const modes = globalThis as { __QV_THEME_MODE?: string | null };
  try {
    const stored = JSON.parse((await keyValue.getItem('qv_theme')) ?? 'null') as {
      mode?: string;
    } | null;
    modes.__QV_THEME_MODE = stored?.mode ?? null;
  } catch {
    modes.__QV_THEME_MODE = null;
  }
}
