export async function filePart(uri: string, name: string, type: string): Promise<Blob> {
  return new File([await (await fetch(uri)).blob()], name, { type });
}
