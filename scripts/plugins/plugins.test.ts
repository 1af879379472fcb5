/*
 * Unpacks Expo's project template into a temporary folder, applies the plugin's changes to it and
 * reads the resulting Android sources back.
 */
import { compileModsAsync } from 'expo/config-plugins';
import { execFileSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { expect, it } from 'vitest';

import { withOneShotBodies } from './with-one-shot-bodies';

it("the app starts with an HTTP client that sends a request's body once", async () => {
  const projectRoot = mkdtempSync(path.join(os.tmpdir(), 'plugins-'));
  execFileSync('tar', ['xzf', 'node_modules/expo/template.tgz', '-C', projectRoot, '--strip=1']);
  // The package has to agree with the folder `com/helloworld` that is read below.
  const config = { name: 'A', slug: 'a', android: { package: 'com.helloworld' } };
  await compileModsAsync(withOneShotBodies(config), { projectRoot, platforms: ['android'] });
  const read = (file: string) =>
    readFileSync(path.join(projectRoot, 'android/app/src/main/java', file), 'utf8');
  // Allows nothing but white space between `super.onCreate()` and the call, so installing any
  // later fails the test.
  expect(read('com/helloworld/MainApplication.kt')).toMatch(
    /onCreate\(\) \{\s+super\.onCreate\(\)\s+network\.OneShotBodies\.install\(this\)\s/,
  );
  expect(read('network/OneShotBodies.java')).toContain('package network;');
  rmSync(projectRoot, { recursive: true });
});
