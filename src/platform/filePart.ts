/**
 * A local file as a `FormData` part, read during the upload. XMLHttpRequest reads it by `uri`, and
 * Expo's fetch through `bytes`, which is not enumerable so that it isn't passed to native code.
 */
export const filePart = async (uri: string, name: string, type: string) =>
  Object.defineProperty({ uri, name, type }, 'bytes', {
    value: async () => {
      const { File } = await import('expo-file-system');
      return new File(uri).bytes();
    },
  }) as unknown as Blob;
