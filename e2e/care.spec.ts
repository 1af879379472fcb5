/*
 * Runs the staff calendar and task list, and then a customer's requests, picks and contact
 * channels, in a browser against a sample shop. The tests reach behind the page: they change
 * records in shop.state as a colleague would, queue transcripts for voice notes, and read back
 * what was stored. Replies set with shop.next and answers set with device.answer must be in place
 * before the step that uses them. Much of the work concerns lost or late replies, where a retry
 * must neither repeat a save nor undo someone else's change. Dates are counted from today, so the
 * tests don't depend on the day they run.
 */
import type { Page } from '@playwright/test';

import { answerAlert, button, expect, field, test } from './fixtures';
import { outstandingOf } from '../sample/book/accounts';
import { bookOf } from '../sample/book/lookup';
import { calendarOf } from '../sample/care/calendar';
import { ANSWERING } from '../sample/care/showroomRequests';
import { localDay } from '../sample/care/time';
import { transcriptsOf } from '../sample/routes/uploads';

/**
 * Permission is granted as the app opens, since the booking test expects a reminder to be
 * scheduled.
 */
const NOTIFICATIONS_ON: [string, string, unknown][] = [['notifications', 'permission', 'granted']];
/**
 * The picked image is given inline, so the test needs no file on disk.
 */
const PIXEL =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';
/**
 * Since toBeHidden also passes for a missing element, it holds for a closed sheet whether or not
 * the sheet stays in the DOM.
 */
const sheet = (page: Page, name: string) => page.getByRole('dialog', { name });

test('a booking survives a refusal, gets a reminder, and loses it when moved into the past', async ({
  page,
  shop,
  device,
  openAs,
}) => {
  await openAs('vikram', { route: 'Appointments', answers: NOTIFICATIONS_ON });
  await expect(page.getByText('SCHEDULE · 4/8 booked')).toBeVisible();
  await button(page, /^11:00.*Free/).click();
  await button(page, 'Book').click();
  await expect(page.getByText('Customer name is required.')).toBeVisible();

  await field(page, 'Customer').fill(' Noor Ali ');
  // A tap on the backdrop keeps the draft.
  await page.mouse.click(5, 5);
  await field(page, 'Date').fill('5/12/2026');
  await button(page, 'Book').click();
  await expect(page.getByText('Enter a valid date as YYYY-MM-DD.')).toBeVisible();
  // The 11:00 chosen from today's free slot stays in the form, but tomorrow that time is taken, so
  // changing the date alone must bring up the clash.
  await field(page, 'Date').fill(localDay(Date.now(), 1));
  await button(page, 'Book').click();
  await expect(page.getByText('That slot is taken by Thomas Berg.')).toBeVisible();
  // A dot is accepted between hours and minutes: '11.20' is read as 11:20, as the reminder text
  // below confirms.
  await field(page, 'From').fill('11.20');
  await button(page, 'Book').click();
  await expect(sheet(page, 'New appointment')).toBeHidden();
  // The log is read anew at each call, so the same helper serves for the reminder set now and the
  // one cancelled later.
  const calls = async (action: string) =>
    (await device.log('notifications')).filter((call) => call.action === action);
  expect(await calls('schedule')).toMatchObject([
    { title: 'Appointment in 10 minutes', body: 'Noor Ali · 11:20' },
  ]);

  // Booking for tomorrow must not move the calendar away from today.
  await expect(field(page, 'Day')).toHaveValue(localDay(Date.now()));
  await field(page, 'Day').fill(localDay(Date.now(), 1));
  await expect(page.getByText('OTHER BOOKINGS · 1')).toBeVisible();
  await button(page, /^Edit appointment/)
    .last()
    .click();
  // A reminder for yesterday can't be set, but the earlier one still has to be cancelled, or it
  // would announce the old time.
  await field(page, 'Date').fill(localDay(Date.now(), -1));
  await button(page, 'Save').click();
  // The toast outlasts the sheet in which it first showed.
  await expect(sheet(page, 'Edit appointment')).toBeHidden();
  await expect(page.getByText(/Saved. No reminder was set/)).toBeVisible();
  expect(await calls('cancel')).toHaveLength(1);
  expect(calendarOf(shop.state).appointments.at(-1)).toMatchObject({
    show_id: 2,
    created_by: 'Vikram Shah',
  });
});

test('a voice note belongs to its own appointment, and failures show in the sheet', async ({
  page,
  shop,
  device,
  openAs,
}) => {
  await openAs('vikram', { route: 'Appointments' });
  await expect(page.getByText('SCHEDULE · 4/8 booked')).toBeVisible();
  await button(page, /^Edit appointment/)
    .first()
    .click();
  await button(page, 'Voice note').click();
  await expect(button(page, 'Stop & transcribe')).toBeVisible();
  // The sheet is closed while the recording still runs. The next appointment must offer 'Voice
  // note' again and not carry this recording on.
  await button(page, 'Close').click();
  await expect(sheet(page, 'Edit appointment')).toBeHidden();

  await button(page, /^Edit appointment/)
    .nth(2)
    .click();
  // Waiting for the existing attachment makes sure the list has loaded before the note is added.
  await expect(page.getByText('Reference from her last order.jpg')).toBeVisible();
  transcriptsOf(shop.state).push('Size 14.');
  // Transcription succeeds here and filing the note fails, so the retry concerns the attachment
  // alone.
  shop.next(/^POST .*\/attachments/, { status: 500 });
  await button(page, 'Voice note').click();
  await button(page, 'Stop & transcribe').click();
  await expect(page.getByText('The voice note could not be attached.')).toBeVisible();
  // The shop files the note, but its response is lost.
  shop.next(/^POST .*\/attachments/, { garble: 'cut' });
  await answerAlert(page, 'Try again');
  await expect(page.getByText(/the voice note may have been saved/)).toBeVisible();
  await answerAlert(page, 'Try again');
  await expect(page.getByText('Transcript added to notes.')).toBeVisible();
  // Two buttons mean the earlier picture and one voice note. The retry after the lost response
  // must recognise the note already filed and not add another.
  await expect(button(page, 'Remove attachment')).toHaveCount(2);
  // The transcript follows 'samples' directly and ends the text, so a transcript added twice by
  // the retries would not match.
  await expect(field(page, 'Notes')).toHaveValue(/samples Size 14\.$/);
  await device.answer('imagePicker', 'library', [{ uri: PIXEL, name: 'sketch.png' }]);
  await button(page, 'Attach file').click();
  await expect(page.getByRole('link', { name: 'sketch.png' })).toBeVisible();
  // The first button belongs to the picture just added, so the newest attachment is expected at
  // the top.
  await button(page, 'Remove attachment').first().click();
  await expect(page.getByRole('link', { name: 'sketch.png' })).toBeHidden();

  // The reply arrives but says that nothing was deleted; that must count as a failure, with the
  // sheet left open to show it.
  shop.next(/^DELETE .*\/appointments/, { body: { success: false } });
  // This answer is queued before the alert appears, whereas answerAlert replies to one that is
  // already showing.
  await device.answer('alerts', 'show', 'Cancel it');
  await button(page, 'Delete').click();
  await expect(sheet(page, 'Edit appointment').getByText(/It is still booked/)).toBeVisible();
});

test('a lost voice note is not taken for an earlier one', async ({ page, shop, openAs }) => {
  // This is the shop's own array: the push below reaches the page, and the final count sees what
  // the page has saved.
  const { attachments } = calendarOf(shop.state);
  const earlier = { id: 402, entity: 'appointment', entity_id: '302', kind: 'voice' };
  // The earlier note has the same transcript as the one about to be recorded, so the text alone
  // can't tell them apart.
  attachments.push({ ...earlier, title: 'Voice note', transcript: 'Size 14.' });
  transcriptsOf(shop.state).push('Size 14.');
  await openAs('vikram', { route: 'Appointments' });
  // With this load failing, the page doesn't know of the earlier note when it saves the new one.
  shop.next(/^GET .*\/attachments/, { status: 500 });
  await button(page, 'Edit appointment of Anaya Mehta').click();
  await expect(page.getByText(/Attachments could not be loaded/)).toBeVisible();
  // A browser repeats a request whose connection breaks.
  const reconnect = shop.next(/^POST .*\/attachments/, { drop: true, times: Infinity });
  await button(page, 'Voice note').click();
  await button(page, 'Stop & transcribe').click();
  await expect(page.getByText(/the voice note may have been saved/)).toBeVisible();
  reconnect();
  await answerAlert(page, 'Try again');
  await expect(page.getByText('Transcript added to notes.')).toBeVisible();
  // A retry that took the earlier note for its own would leave one here, and a repeated save would
  // leave three.
  expect(attachments.filter(({ kind }) => kind === 'voice')).toHaveLength(2);
});

test('a walk-in is saved with the voice notes that are still being recorded or transcribed', async ({
  page,
  shop,
  openAs,
}) => {
  await openAs('vikram', { route: 'Appointments' });
  await button(page, 'Record walk-in').click();
  await field(page, 'Customer').fill('Mira');
  transcriptsOf(shop.state).push('Size 14.', 'In rose gold.');
  // The second note is transcribed first.
  shop.next(/^POST .*\/chat\/upload/, { hold: page.waitForResponse(/chat\/upload/), delay: 300 });
  await button(page, 'Voice note').click();
  await button(page, 'Stop & transcribe').click();
  await button(page, 'Voice note').click();
  await expect(button(page, 'Stop & transcribe')).toBeVisible();
  shop.next(/^POST .*\/appointments/, { garble: 'cut' });
  // At this point one note awaits its transcript and the other is still being recorded. Booking
  // has to finish both before it saves.
  await button(page, 'Book').click();
  await expect(page.getByText(/the appointment may have been saved/)).toBeVisible();
  // Transcripts are added in the order they arrive, so the second note comes first.
  await expect(field(page, 'Notes')).toHaveValue('In rose gold. Size 14.');
  await button(page, 'Close').click();
  await expect(sheet(page, 'Record walk-in')).toBeHidden();
  // The response was lost but the booking was stored, so it must appear in the calendar once the
  // sheet is closed.
  await expect(page.getByText('In rose gold. Size 14.')).toBeVisible();
});

test("a new booking's voice note outlasts a failed upload and a double tap", async ({
  page,
  shop,
  device,
  openAs,
}) => {
  await openAs('vikram', { route: 'Appointments' });
  await button(page, 'Record walk-in').click();
  transcriptsOf(shop.state).push('Size 14.');
  shop.next(/^POST .*\/chat\/upload/, { status: 503 });
  for (const name of ['Voice note', 'Stop & transcribe']) {
    await expect(button(page, name)).toBeEnabled();
    // Clicking inside the page sends the second tap to the same element after 50 ms, without
    // Playwright first waiting for it to be ready. That tap must neither start a second recording
    // nor stop the first.
    await button(page, name).evaluate((element: HTMLElement) => {
      element.click();
      setTimeout(() => element.click(), 50);
    });
  }
  await expect(page.getByText('The shop answers 503.')).toBeVisible();
  // The retry uploads the recording already made; the single 'start' checked below shows that
  // nothing was recorded again.
  await answerAlert(page, 'Try again');
  await expect(field(page, 'Notes')).toHaveValue('Size 14.');
  expect((await device.log('recorder')).filter(({ action }) => action === 'start')).toHaveLength(1);
});

test('an appointment is edited as a colleague has left it', async ({
  page,
  shop,
  device,
  openAs,
}) => {
  const day = localDay(Date.now(), 40);
  await openAs('vikram', { route: 'Appointments' });
  await button(page, /^Hong Kong Fair/).click();
  await field(page, 'Day').fill(day);
  await expect(page.getByText('Grace Lau')).toBeVisible();

  const { appointments } = calendarOf(shop.state);
  const [record] = appointments.filter(({ customer_name }) => customer_name === 'Grace Lau');
  // The page still holds the old time. The sheet must show 15:00, so opening it has to read the
  // appointment from the shop again, and the seconds are dropped.
  record!.start_time = '15:00:00';
  await button(page, 'Edit appointment of Grace Lau').click();
  await expect(field(page, 'From')).toHaveValue('15:00');
  await button(page, 'Close').click();
  await expect(sheet(page, 'Edit appointment')).toBeHidden();

  let respond = () => {};
  const ofDay = new RegExp(`/appointments.*date=${day}`);
  // This holds the read that opening the sheet causes, so that the day can be changed before it is
  // answered.
  shop.next(ofDay, { hold: new Promise<void>((resolve) => (respond = resolve)) });
  // The wait is set up before the response is let go; started afterwards, it could miss it.
  const late = page.waitForResponse(ofDay);
  await button(page, 'Edit appointment of Grace Lau').click();
  await field(page, 'Day').fill(localDay(Date.now(), 42));
  await expect(page.getByText('Grace Lau')).toBeHidden();
  respond();
  await late;
  await field(page, 'Day').fill(day);
  await expect(page.getByText('Grace Lau')).toBeVisible();
  // A late answer for a day that was left must not open the sheet, not even after returning to
  // that day.
  await expect(sheet(page, 'Edit appointment')).toBeHidden();

  // Once moved to day 41, the appointment can't be edited from day 40: the page says so and drops
  // the row. It can still be deleted from its new day.
  record!.appt_date = localDay(Date.now(), 41);
  await button(page, 'Edit appointment of Grace Lau').click();
  await expect(page.getByText('It has been moved or removed meanwhile.')).toBeVisible();
  await expect(page.getByText('Grace Lau')).toBeHidden();
  await field(page, 'Day').fill(localDay(Date.now(), 41));
  await device.answer('alerts', 'show', 'Cancel it');
  await button(page, 'Delete appointment of Grace Lau').click();
  await expect(page.getByText('Appointment cancelled')).toBeVisible();
});

test('what a colleague changes while a sheet is open outlasts its save', async ({
  page,
  shop,
  openAs,
}) => {
  const { appointments, shows } = calendarOf(shop.state);
  const booking = appointments.find(({ customer_name }) => customer_name === 'Anaya Mehta')!;
  await openAs('vikram', { route: 'Appointments' });
  await button(page, 'Edit appointment of Anaya Mehta').click();
  await field(page, 'From').fill('10:30');
  await field(page, 'Date').fill(localDay(Date.now(), 1));
  // These edits arrive while the sheet is open. The notes were not touched in the sheet, so they
  // must survive. The end of 10:20 can't, since it lies before the new start of 10:30; 11:00 is
  // stored instead.
  Object.assign(booking, { notes: 'Comes with her mother', end_time: '10:20:00' });
  await field(page, 'Email').fill('wrong@mehta.example');
  // The first save moves the appointment, but its response is lost.
  shop.next(/^POST .*\/appointments/, { garble: 'cut' });
  await button(page, 'Save').click();
  await expect(page.getByText(/Check your connection and retry/)).toBeVisible();
  booking.customer_phone = '+91 98200 00000';
  // The lost save has already stored the wrong address, so the emptied field has to be sent as a
  // change and not skipped.
  await field(page, 'Email').fill('');
  // The appointment has already moved to tomorrow in the shop. The second save must still find it
  // and move it one day further.
  await field(page, 'Date').fill(localDay(Date.now(), 2));
  await button(page, 'Save').click();
  await expect(sheet(page, 'Edit appointment')).toBeHidden();
  expect(booking).toMatchObject({
    appt_date: localDay(Date.now(), 2),
    customer_email: '',
    start_time: '10:30',
    end_time: '11:00',
    notes: 'Comes with her mother',
    customer_phone: '+91 98200 00000',
  });

  const show = shows.find(({ name }) => name === 'Hong Kong Fair')!;
  // Holding the press for a second opens the show for editing, where a short click selects it.
  await button(page, /^Hong Kong Fair/).click({ delay: 1000 });
  await field(page, 'City').fill('Kowloon');
  // The sheet still has the old slot length. Saving must send the city without writing that old
  // value back.
  show.slot_minutes = 30;
  await button(page, 'Save show').click();
  await expect(sheet(page, 'Edit show')).toBeHidden();
  expect(show).toMatchObject({ city: 'Kowloon', slot_minutes: 30 });
});

test('left open overnight, the calendar shows the new day', async ({ page, device, openAs }) => {
  await openAs('vikram', { route: 'Appointments' });
  await expect(page.getByText('SCHEDULE · 4/8 booked')).toBeVisible();
  // This moves the page's clock alone. The test's own Date.now() stays put, so the page's new
  // today is localDay(Date.now(), 1).
  await page.clock.setFixedTime(Date.now() + 24 * 60 * 60_000);
  // Coming back to the foreground is what makes the app notice that the day has changed.
  await device.emit('app', 'foreground');
  await expect(page.getByText('SCHEDULE · 2/8 booked')).toBeVisible();
  await button(page, 'Record walk-in').click();
  await expect(field(page, 'Date')).toHaveValue(localDay(Date.now(), 1));
});

test('a new show has its own slots, and removing it selects the first again', async ({
  page,
  device,
  openAs,
}) => {
  await openAs('vikram', { route: 'Appointments' });
  await expect(page.getByText('SCHEDULE · 4/8 booked')).toBeVisible();
  await button(page, 'Show').click();
  await field(page, 'Name').fill('Vicenza');
  // The unit typed after the number is ignored, and the longer slots give a day of 5 instead of
  // the 8 seen before.
  await field(page, 'Slot (min)').fill('90 min');
  await button(page, 'Save show').click();
  await button(page, 'Vicenza').click();
  await expect(page.getByText('SCHEDULE · 0/5 booked')).toBeVisible();

  // The press is held until the sheet is there, so the test doesn't depend on how long a long
  // press has to last.
  await button(page, 'Vicenza').hover();
  await page.mouse.down();
  await expect(sheet(page, 'Edit show')).toBeVisible();
  await page.mouse.up();
  await device.answer('alerts', 'show', 'Remove');
  await button(page, 'Remove').click();
  await expect(page.getByText('SCHEDULE · 4/8 booked')).toBeVisible();
});

test('tasks recover from a failed load and a refused save', async ({ page, shop, openAs }) => {
  await openAs('vikram', { route: 'Activity' });
  const row = button(page, /Reprint the tags/);
  await expect(row).toBeVisible();
  const restore = shop.next(/^GET .*\/app-tasks/, { status: 503, times: Infinity });
  // The task is marked as done, but the reload that follows fails. An error must show then, not
  // the message for an empty list.
  await row.click();
  await expect(page.getByText('The shop answers 503.')).toBeVisible();
  await expect(page.getByText('Nothing open')).toBeHidden();
  restore();
  await button(page, 'Retry').click();
  await expect(button(page, 'Mark as done')).toHaveCount(4);

  shop.next(/^POST .*\/app-tasks/, { status: 500 });
  await field(page, 'What needs doing?').fill('Polish tray 2');
  await button(page, 'Add').click();
  await expect(page.getByText('The shop answers 500.')).toBeVisible();
  // The title is not typed again: the refused save has to leave it in the field.
  await button(page, 'Add').click();
  await expect(button(page, 'Mark as done')).toHaveCount(5);
  await button(page, 'Mark as done').first().click();
  await expect(button(page, 'Mark as done')).toHaveCount(4);
  await button(page, 'Done').click();
  // Finding the new task here shows that it stood first among the open ones.
  await expect(page.getByText('Polish tray 2')).toBeVisible();
});

test('a long list of tasks stays open as far as it was when one is done', async ({
  page,
  shop,
  openAs,
}) => {
  const tasks = Array.from({ length: 150 }, (_, id) => ({ id, title: `Count tray ${id}` }));
  shop.next(/^GET .*\/app-tasks/, { body: { success: true, tasks }, times: Infinity });
  shop.next(/^POST .*\/done/, { body: { success: true } });
  await openAs('vikram', { route: 'Tasks' });
  const open = button(page, 'Mark as done');
  await button(page, 'Show more (50 left)').click();
  await expect(open).toHaveCount(150);
  // The scripted reply uses this same array, so the reload after the click returns 149 tasks. All
  // of them must stay visible, not just the first hundred.
  tasks.pop();
  await open.last().click();
  await expect(open).toHaveCount(149);
});

test('a prefilled request is answered live, and the balance is the book’s', async ({
  page,
  shop,
  device,
  openAs,
}) => {
  await openAs('anaya', { route: 'MyRequests', params: { kind: 'ledger', subject: 'Link us' } });
  await expect(page.getByText('What you have asked')).toBeVisible();
  await device.answer('alerts', 'show', 'OK');
  await button(page, 'Send').click();
  await expect(page.getByText('Link us')).toBeVisible();
  // The answer is pushed over a live connection. Moving the clock before a socket is open could
  // send it while nobody is listening.
  await expect.poll(() => shop.state.live?.sockets.sockets.size).toBeGreaterThan(0);
  shop.state.advanceClock(ANSWERING);
  await expect(page.getByText(/asked our accounts desk/)).toBeVisible();

  // The expected balance is worked out from the book at the shop's own time, which has just been
  // moved forward.
  const { total, bills } = outstandingOf(
    bookOf(shop.state, shop.state.customers[0]!)!,
    shop.state.now(),
  );
  await button(page, /^Outstanding/).click();
  await expect(
    page.getByText(`$${total.toLocaleString('en-US', { minimumFractionDigits: 2 })}`, {
      exact: true,
    }),
  ).toBeVisible();
  await expect(button(page, `Pending ${bills.length}`)).toBeVisible();
  await button(page, new RegExp(bills[0]!.bill_no)).click();
  await expect(page.getByText('Still due')).toBeVisible();
});

test('a pick is marked as requested only once the showroom confirms', async ({
  page,
  shop,
  device,
  openAs,
}) => {
  await openAs('anaya', { route: 'ForYou' });
  await expect(button(page, 'Hold')).toHaveCount(2);
  shop.next(/\/action/, { status: 409 });
  await button(page, 'Hold').first().click();
  await expect(page.getByText('Not sent')).toBeVisible();
  await answerAlert(page, 'OK');
  await device.answer('alerts', 'show', 'OK');
  // The refused attempt must leave the first pick's button in place; otherwise this click would
  // fall on the other pick.
  await button(page, 'Hold').first().click();
  await expect(page.getByText('Hold requested · today')).toBeVisible();
  // Opening the screen is reported once, however many times a hold is tried.
  expect(
    shop.requests.filter(
      ({ method, path }) => method === 'POST' && path.endsWith('/foryou/opened'),
    ),
  ).toHaveLength(1);
});

test('the talk-to-us screen opens the firm’s channels', async ({ page, device, openAs }) => {
  await openAs('thomas', { route: 'TalkToUs' });
  await button(page, /^WhatsApp/).click();
  // The log is polled because the click can return before the link has been recorded.
  await expect
    .poll(async () => JSON.stringify(await device.log('links')))
    .toContain('https://wa.me/912255500140');
});
