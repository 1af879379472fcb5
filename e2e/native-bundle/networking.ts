/** Mocks the native side of XMLHttpRequest, with which the app uploads files. */
import { readFile, type Files } from './files';

interface FormPart {
  fieldName: string;
  string?: string;
  uri?: string;
  name?: string;
  type?: string;
}
interface RequestBody {
  string?: string;
  formData?: FormPart[];
}
type EmitEvent = (name: string, data: unknown[]) => void;

function toForm(parts: FormPart[], files: Files) {
  const form = new FormData();
  for (const { fieldName, string = '', uri, name, type } of parts) {
    // A part with a `uri` is a file, whose bytes come from `files`; any other is plain text, empty
    // if it has no `string`.
    if (uri === undefined) form.append(fieldName, string);
    else form.append(fieldName, new Blob([new Uint8Array(readFile(files, uri))], { type }), name);
  }
  return form;
}

export function mockNetworking(files: Files, emit: EmitEvent) {
  // Holds the requests under way by id, so that `abortRequest` can reach them; for a finished or
  // unknown id it does nothing.
  const running = new Map<number, AbortController>();
  return {
    async sendRequest(
      ...[method, url, id, headers, { string, formData }, responseType, , timeout]: [
        method: string,
        url: string,
        id: number,
        headers: [string, string][],
        body: RequestBody,
        responseType: string,
        useIncrementalUpdates: boolean,
        timeout: number,
      ]
    ) {
      if (responseType !== 'text')
        throw new Error(`There is no mock of ${responseType} responses.`);
      const controller = new AbortController();
      running.set(id, controller);
      // A `timeout` of 0 means no limit. It has a signal of its own so that the `catch` below can
      // tell it from an abort.
      const signals = [controller.signal, ...(timeout ? [AbortSignal.timeout(timeout)] : [])];
      // The app ignores events before this call has returned: it doesn't know the id yet.
      await null;
      try {
        const body = formData ? toForm(formData, files) : string;
        const signal = AbortSignal.any(signals);
        const response = await fetch(url, { method, headers, body, signal });
        const received = Object.fromEntries(response.headers);
        emit('didReceiveNetworkResponse', [id, response.status, received, response.url]);
        // Sends the text in one piece, after the status and headers and before the completion.
        emit('didReceiveNetworkData', [id, await response.text()]);
        emit('didCompleteNetworkResponse', [id, null]);
      } catch (error) {
        // `AbortSignal.timeout` fails with a TimeoutError, `abortRequest` with an AbortError. An
        // error while building the form also ends here, reported as a failed request instead of a
        // rejection.
        const isTimeout = error instanceof Error && error.name === 'TimeoutError';
        emit('didCompleteNetworkResponse', [id, String(error), isTimeout]);
      }
      running.delete(id);
    },
    abortRequest: (id: number) => running.get(id)?.abort(),
  };
}
