import { afterEach, expect, it, vi } from 'vitest';

import { htmlToDefaultPdf, htmlToPdf, htmlToPdfBase64 } from './pdf';

afterEach(() => void vi.useRealTimers());

it.each([htmlToPdf, htmlToDefaultPdf])('%o gives up after 90 seconds', async (render) => {
  vi.useFakeTimers();
  __device.answer('print', 'file', new Promise(() => {}));
  const failed = expect(render('<p>')).rejects.toThrow('Try it without images.');
  await vi.advanceTimersByTimeAsync(90_000);
  await failed;
});

it("passes on the print service's error, and a missing base64 result as null", async () => {
  __device.answer('print', 'file', { error: 'Out of memory' });
  await expect(htmlToPdf('<p>')).rejects.toThrow('Out of memory');
  __device.answer('print', 'file', { uri: 'blob:file' });
  expect(await htmlToPdfBase64('<p>')).toBeNull();
});
