import { withDangerousMod, withMainApplication, type ConfigPlugin } from 'expo/config-plugins';
import { copyFileSync, mkdirSync } from 'node:fs';
import path from 'node:path';

const SOURCE = 'OneShotBodies.java';
const START = 'super.onCreate()\n';

/** Keeps Android's HTTP client from sending an order twice; see the Java file. */
export const withOneShotBodies: ConfigPlugin = (config) =>
  withDangerousMod(
    withMainApplication(config, (mod) => {
      const { contents } = mod.modResults;
      if (!contents.includes(START)) {
        throw new Error('MainApplication.kt has changed: update with-one-shot-bodies.ts.');
      }
      // Before React Native and Expo create their HTTP clients.
      const install = '    network.OneShotBodies.install(this)\n';
      mod.modResults.contents = contents.replace(START, START + install);
      return mod;
    }),
    [
      'android',
      (mod) => {
        const folder = path.join(mod.modRequest.platformProjectRoot, 'app/src/main/java/network');
        mkdirSync(folder, { recursive: true });
        copyFileSync(path.join(__dirname, SOURCE), path.join(folder, SOURCE));
        return mod;
      },
    ],
  );
