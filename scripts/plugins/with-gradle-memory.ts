import { withGradleProperties, type ConfigPlugin } from 'expo/config-plugins';

/** The template's 512 MB of metaspace are too little for an app with this many libraries. */
const JVM_ARGS = { key: 'org.gradle.jvmargs', value: '-Xmx4g -XX:MaxMetaspaceSize=1g' };

export const withGradleMemory: ConfigPlugin = (config) =>
  withGradleProperties(config, (mod) => {
    mod.modResults = [
      ...mod.modResults.filter((item) => item.type !== 'property' || item.key !== JVM_ARGS.key),
      { type: 'property', ...JVM_ARGS },
    ];
    return mod;
  });
