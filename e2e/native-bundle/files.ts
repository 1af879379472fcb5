/** Mocks of the native modules that read and write files. The files are in memory, by URI. */
import { SharedObject, SharedRef } from './sharedObjects';

/**
 * One map is shared by reference: each mock below closes over the map it is given, so a file that
 * one of them saves can be read by another under the same URI.
 */
export type Files = Map<string, Buffer>;

/** Every bundled asset is this file. */
const ASSET = 'file:///asset';

/**
 * Each call makes a new map, so two runtimes share no files. The asset is put in from the start
 * because `downloadAsync` only answers its URI and writes nothing.
 */
export const createFiles = (): Files => new Map([[ASSET, Buffer.from('An asset.')]]);

/** Fails for a missing file, as Android does. */
export function readFile(files: Files, uri: string): Buffer {
  const data = files.get(uri);
  if (!data) throw new Error(`${uri}: open failed: ENOENT (No such file or directory)`);
  return data;
}

/**
 * The random part keeps two results from overwriting each other. No dot is added, so the extension
 * has to bring its own, as `.jpg` does.
 */
const newUri = (folder: string, extension: string) =>
  `file:///cache/${folder}/${crypto.randomUUID()}${extension}`;

export const fileModules = (files: Files) => ({
  ExpoAsset: { downloadAsync: async () => ASSET },
  FileSystem: mockFileSystem(files),
  ExpoImageManipulator: mockImageManipulator(files),
});

function mockFileSystem(files: Files) {
  class FileSystemDirectory extends SharedObject {
    constructor(readonly uri: string) {
      super();
    }
    validatePath() {}
    create() {}
    get exists() {
      return this.listAsRecords().length > 0;
    }
    listAsRecords() {
      const inside = [...files.keys()].filter((uri) => uri.startsWith(this.uri));
      return inside.map((uri) => ({ uri, isDirectory: false }));
    }
  }
  class FileSystemFile extends SharedObject {
    constructor(readonly uri: string) {
      super();
    }
    get exists() {
      return files.has(this.uri);
    }
    get modificationTime() {
      return Date.now();
    }
    validatePath() {}
    create({ overwrite = false } = {}) {
      if (this.exists && !overwrite) throw new Error(`${this.uri} already exists`);
      this.write('');
    }
    write(data: Uint8Array | string) {
      files.set(this.uri, Buffer.from(data));
    }
    delete() {
      // Read only for its error: `Map.delete` would pass over a missing file in silence.
      readFile(files, this.uri);
      files.delete(this.uri);
    }
    async copy(to: FileSystemFile) {
      // Both URIs now hold the same Buffer. `write` puts a new Buffer in the map instead of
      // changing the old one, so writing to one file leaves the other as it was.
      files.set(to.uri, readFile(files, this.uri));
    }
    async text() {
      return readFile(files, this.uri).toString();
    }
    async base64() {
      return readFile(files, this.uri).toString('base64');
    }
    async bytes() {
      // Copies the bytes, so a caller that changes the result doesn't change the stored file.
      return new Uint8Array(readFile(files, this.uri));
    }
  }
  return {
    FileSystemFile,
    FileSystemDirectory,
    cacheDirectory: 'file:///cache/',
    documentDirectory: 'file:///documents/',
  };
}

const BITMAP = /^(\xff\xd8|\x89PNG|GIF8|RIFF)/;

/** Returns an unedited copy of the image. */
function mockImageManipulator(files: Files) {
  class Image extends SharedRef {
    constructor(private data: Buffer) {
      super();
    }
    async saveAsync() {
      const uri = newUri('ImageManipulator', '.jpg');
      files.set(uri, this.data);
      return { uri, width: 100, height: 100 };
    }
  }
  class Context extends SharedObject {
    constructor(private uri: string) {
      super();
    }
    crop() {}
    resize() {}
    rotate() {}
    async renderAsync() {
      const data = readFile(files, this.uri);
      // Latin-1 turns each byte into the character of the same code, which lets the pattern match
      // bytes above 127. The bundled asset starts with `An a`, so rendering it fails here.
      if (!BITMAP.test(data.toString('latin1', 0, 4))) throw new Error('Could not load the image');
      return new Image(data);
    }
  }
  return { Context, Image, manipulate: (uri: string) => new Context(uri) };
}

/** Writes a text instead of sound. */
export function mockRecorder(files: Files) {
  return class AudioRecorder extends SharedObject {
    uri = '';
    #isPrepared = false;
    #isRecording = false;
    constructor(private options: { extension: string }) {
      super();
    }
    async prepareToRecordAsync() {
      this.uri = newUri('Audio', this.options.extension);
      this.#isPrepared = true;
    }
    record() {
      this.#isRecording = this.#isPrepared;
    }
    async stop() {
      // Needs `prepareToRecordAsync` and then `record`; without both, nothing is written and the
      // result has no `url`. Stopping clears both flags, so the next recording must be prepared
      // again and gets a new URI.
      if (this.#isRecording) files.set(this.uri, Buffer.from('A recording.'));
      const wasRecording = this.#isRecording;
      this.#isPrepared = this.#isRecording = false;
      return wasRecording ? { url: this.uri } : {};
    }
  };
}
