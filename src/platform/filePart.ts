/** A local file as a `FormData` part; React Native reads it during the upload. */
export const filePart = async (uri: string, name: string, type: string) =>
  ({ uri, name, type }) as unknown as Blob;
