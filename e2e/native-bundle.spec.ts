import { expect, test as base } from './fixtures';
import { Phone } from './native-bundle/phone';

const test = base.extend<{ start: (kept?: Record<string, string>) => Phone }>({
  start: async ({ shop }, use) => {
    const phones: Phone[] = [];
    await use((kept) => {
      const phone = new Phone(shop.url, kept);
      phones.push(phone);
      return phone;
    });
    for (const phone of phones) {
      phone.turnOff();
      expect(phone.complaints).toEqual([]);
    }
  },
});

const see = (phone: Phone, text: string) => expect.poll(phone.texts).toContain(text);
const miss = (phone: Phone, text: string) => expect.poll(phone.texts).not.toContain(text);

test('on a phone: the introduction, an account, a forgotten password', async ({ start }) => {
  const phone = start({});
  await see(phone, 'Get Started');
  await phone.press('Get Started');
  await see(phone, 'Welcome Back');
  await phone.press('Create Account');
  await see(phone, 'Create Your Account');
  await phone.press('Terms & Conditions');
  await see(phone, 'I Agree & Continue');
  await phone.back();
  await miss(phone, 'I Agree & Continue');
  await phone.back();
  await phone.press('Mobile Number');
  await see(phone, 'Mobile Login');
  await phone.back();
  await miss(phone, 'Mobile Login');
  await phone.press('Forgot Password?');
  await see(phone, 'Reset Password');
});

test('on a phone: sign in, look through the stock, ask for a piece', async ({ start }) => {
  const phone = start();
  await see(phone, 'Welcome Back');
  await phone.write('Enter your email address', 'anaya@mehta.example');
  await phone.write('Enter your password', 'brilliant');
  await phone.press('Login');
  await see(phone, 'Collection');
  await phone.press('Collection');
  await see(phone, 'Hold 24 h');
  await phone.press('Filters');
  await see(phone, 'Any price');
  await phone.back();
  await miss(phone, 'Any price');
  await phone.press('Diamond Ring');
  await see(phone, 'YOUR TRADE PRICE');
  await phone.press('View full screen');
  await expect.poll(() => phone.draws('GestureHandlerRootView')).toBe(true);
  await phone.back();
  await phone.press('Quotation');
  await see(phone, 'Quotation request sent; our team will reply shortly.');
  await phone.back();
  await see(phone, 'Hold 24 h');
});
