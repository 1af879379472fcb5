/** A file on the phone as a part of a form; the system reads it while it is sent. */
export const filePart = async (uri: string, name: string, type: string) =>
  ({ uri, name, type }) as unknown as Blob;
