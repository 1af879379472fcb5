/*
 * Runs the sample app in a browser and signs in by fingerprint and by face, with the device's
 * answers scripted through `device` and the server's through `shop`. A password sign-in enrols the
 * person, a reload then signs the app out, and the next sign-in has to work from what the device
 * kept. The outcome is read from the screen, from the device's stored entries and from the
 * server's request log. Answers must be set before the tap or reload that uses them.
 */
import type { Page } from '@playwright/test';
import sharp from 'sharp';

import { facePicture, PEOPLE } from './faces';
import {
  button,
  expect,
  expectAccessible,
  field,
  signIn,
  tab,
  test,
  type Device,
} from './fixtures';
import type { Shop } from '../sample/server';

const message = (page: Page, text: string) => page.getByRole('alert').filter({ hasText: text });
/**
 * Keeps the order of arrival, so `[0]` is the first request to exactly that path and `[1]` the
 * second. Before a request arrives its entry is undefined, which is why callers poll with
 * `?.body`.
 */
const sent = (shop: Shop, path: string) =>
  shop.requests.filter((request) => request.path === `/api/custapp${path}`);

/** Restarts the app signed out, while the server still accepts the tokens that it issued. */
async function restartSignedOut(page: Page, shop: Shop) {
  // Home shows that the sign-in before has finished, so the failures set below meet the reload and
  // not that sign-in.
  await expect(tab(page, 'Home')).toBeVisible();
  // The 401 makes the reloaded app give up its session. The 503 makes its logout call fail, so the
  // server keeps the tokens valid for a later fingerprint or face sign-in.
  shop.next('/api/custapp/auth/me', { status: 401 });
  shop.next('/api/custapp/auth/logout', { status: 503 });
  await page.reload();
}

async function scan(page: Page, device: Device, picture: object, cta = 'Scan to Login') {
  // Set before the click, because the click is what asks the camera for a picture.
  await device.answer('camera', 'picture', picture);
  await button(page, cta).click();
}

test('a fingerprint enrolled with the password signs in next time', async ({
  page,
  shop,
  device,
  open,
}) => {
  await open({ answers: [['fingerprint', 'available', true]] });
  // Ticked before the password is sent, since enrolment is part of that sign-in.
  await page.getByRole('checkbox', { name: 'Enable fingerprint login on this device' }).click();
  await signIn(page);
  await restartSignedOut(page, shop);

  const fingerprint = button(page, /Login with fingerprint/);
  await expect(fingerprint).toContainText('anaya@mehta.example');
  // Refuses one prompt only: the second tap below gets in without a new answer.
  await device.answer('fingerprint', 'prompt', false);
  await fingerprint.click();
  await expect(message(page, 'Fingerprint not recognised')).toBeVisible();

  await fingerprint.click();
  await expect(tab(page, 'Home')).toBeVisible();
  // Polled, because Home can show before the login has been recorded.
  await expect
    .poll(() => sent(shop, '/auth/record-login')[0]?.body)
    .toMatchObject({ role: 'customer', method: 'biometric' });

  // The next person removes it, and can enrol their own.
  await restartSignedOut(page, shop);
  await button(page, 'Not you? Remove fingerprint from this device').click();
  const offer = page.getByRole('checkbox', { name: 'Enable fingerprint login on this device' });
  await expect(offer).toBeVisible();
  await expect(fingerprint).toBeHidden();
  // Both entries have to go: a leftover token would outlive the person's wish to be removed.
  expect([await device.read('qv_bio'), await device.read('qv_bio_token')]).toEqual([null, null]);
});

test('only the enrolled face signs in, even from a sideways photo', async ({
  page,
  shop,
  device,
  open,
}) => {
  test.slow();
  const checked = { timeout: 60_000 };
  await open();
  await page.getByRole('checkbox', { name: 'Enable Face Login on this device' }).click();
  await signIn(page);
  // The bystander is pasted in at 0.3 of the size, 480 of 1600 pixels, so enrolment has to pick
  // the larger of two faces.
  const picture = await facePicture(PEOPLE.enrolled, { size: 1600, bystander: PEOPLE.stranger });
  await scan(page, device, picture, 'Enroll Face');
  await restartSignedOut(page, shop);

  await expect(button(page, 'Scan to Login')).toBeVisible();
  const { image } = JSON.parse((await device.read('qv_face')) ?? '') as { image: string };
  // The stored picture is a data URI, and its base64 part follows the comma. The 1600 pixel photo
  // must have been shrunk to 480 before it was saved.
  expect((await sharp(Buffer.from(image.split(',')[1]!, 'base64')).metadata()).width).toBe(480);

  // The stranger was also the bystander in the enrolment picture, so a refusal here shows that the
  // small face was not enrolled.
  for (const other of [PEOPLE.stranger, PEOPLE.nobody]) {
    await scan(page, device, await facePicture(other));
    await expect(message(page, 'Face login failed')).toBeVisible(checked);
    await button(page, /Tap to scan your face/).click();
  }
  // The one login is the password sign-in at the start, so neither refused face reached the
  // server. It also makes `[1]` below the attempt of the recognised face.
  expect(sent(shop, '/auth/login')).toHaveLength(1);

  // With the saved password refused, the saved token still signs in.
  shop.next('/api/custapp/auth/login', { status: 401 });
  // A different crop of the enrolled person, with the pixels themselves turned by 90 degrees.
  await scan(page, device, await facePicture(PEOPLE.enrolledAgain, { rotate: 90 }));
  await expect(tab(page, 'Home')).toBeVisible(checked);
  expect(sent(shop, '/auth/login')[1]?.body).toMatchObject({ password: 'brilliant' });
  await expect
    .poll(() => sent(shop, '/auth/record-login')[0]?.body)
    .toMatchObject({ method: 'face' });
});

test('a recognised face without a saved session leads to the form, and can be removed', async ({
  page,
  device,
  open,
}) => {
  test.slow();
  const picture = await facePicture(PEOPLE.enrolled);
  // Holds an address and a picture but neither password nor token, so a match has nothing to sign
  // in with.
  const record = { email: 'anaya@mehta.example', image: picture.uri };
  await open({
    storage: { qv_face: JSON.stringify(record) },
    answers: [['camera', 'permission', false]],
  });
  await button(page, 'Allow Camera').click();
  await scan(page, device, picture);
  await expect(message(page, 'Face session expired after logout.')).toBeVisible({
    timeout: 60_000,
  });
  await expect(field(page, 'Password')).toBeVisible();

  await button(page, /Login with Face/).click();
  await expectAccessible(page);
  await button(page, 'Not you? Remove face from this device').click();
  await page.getByRole('checkbox', { name: 'Enable Face Login on this device' }).click();

  // Closing the enrolment scan still completes the sign-in.
  await signIn(page);
  await button(page.getByRole('dialog'), 'Close').click();
  await expect(tab(page, 'Home')).toBeVisible();
  // No picture was taken before the scan was closed, so nothing may be stored although the box was
  // ticked.
  expect(await device.read('qv_face')).toBeNull();
});
