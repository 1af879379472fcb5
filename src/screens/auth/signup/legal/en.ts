/**
 * Holds the built-in English terms and privacy policy, which legalText imports only when they are
 * needed. The export names are the values of its kind parameter, so renaming one breaks the
 * lookup. The strings have a layout that code depends on: blank lines part the blocks, and a block
 * whose first line is a number, a dot, a space and a title becomes a titled section. The default
 * firm name, in full or as initials, is replaced by the configured one, so it must be spelled
 * exactly as withFirmName expects.
 */
export const TERMS = `Welcome to Q&V Diamond Jewellery. By creating an account you agree to these terms.

1. Your account
An account is for people who buy from the house, and opens once the house has approved it. Give your true details and keep your password to yourself: what is done with your account counts as done by you. Tell us at once if you think that somebody else uses it.

2. Orders and pricing
The prices that you see are the ones that apply to your account, and they follow the rates of metals, stones and currencies. A request, a reservation or an order that you send from the app is an offer. It becomes binding for both sides when the house has confirmed it, at the price of that confirmation.

3. Products
Most pieces are made by hand. Weights, sizes and stone details are given as exactly as they were measured; colours can look different on a screen. Where a piece has a laboratory's report, that report describes its stones.

4. Payments
You pay as the confirmation or the bill says. The app itself takes no payments and keeps no card details. Pieces remain the property of the house until they are paid in full.

5. Returns
Look at your pieces when they arrive and tell us promptly about anything that is not as ordered. Whether and how a piece can be returned or exchanged is part of what we agree for your order; the rights that the law gives you remain.

6. Liability
Q&V answers for what it sells as the law provides. We take care that the app works and that what it shows is right, but cannot promise that it is always available or free of mistakes.

If anything here is unclear, our support team will gladly help.`;

/**
 * Each numbered section must stay one block: a blank line inside "4. Security" would split off an
 * untitled paragraph and fail the test, which expects an opening, sections 1 to 6 and a closing.
 * The opening paragraph must also keep the firm name, because the test looks for the replaced name
 * there. The notice makes concrete statements about what is stored on the device, what is sent and
 * what remains after signing out, so a change to that behaviour means revising the wording here
 * and in the other languages.
 */
export const PRIVACY = `Q&V Diamond Jewellery takes care of what you entrust to it. This notice says what the app keeps on your device, what it sends, and why.

1. The information we collect
When you sign up: your name, email address, mobile number and password. When you sign in: the time, the kind of device and, only if you have allowed the app to use your location, where you are. When you use the app: the pieces that you save, your requests, orders, appointments and messages, with the pictures and recordings that you add.

2. How we use it
To let you in, to show you your own prices, to handle your requests and orders, to answer you, and to send you notices if you allow them. The list of your sign-ins helps you to notice if somebody else uses your account.

3. Sharing
What you send goes to the servers of the house, where the staff who look after you can see it. The same servers translate texts that the app does not have in your language. Others receive only what their part of the work needs, such as the carrier who delivers a parcel or the service that brings notices to your phone. We do not sell your information.

4. Security
What keeps you signed in is held in your device's protected storage. So is a short record of you, with your name, your contact details and the number of your account, so that the app can greet you when there is no connection. Both are removed when you sign out. If you turn on fingerprint sign-in or Face Login, more stays in that storage after you sign out: a key to your account and, for Face Login, a photo of your face and your password. You can remove your face on the sign-in screen; clearing the app's data in your device's settings removes everything. Your choice of look and language, your latest searches, lists that you began, and copies of the shop's pages for times without a connection are kept on your device as well; some of this stays there after you have signed out.

5. Your rights
You can see and correct your details, change your password and delete your account in the app. For anything else that the law gives you a right to, such as a copy of your information, write to our support team.

6. Cookies and analytics
The app sets no advertising cookies. How you use it is recorded only after you have agreed to that, and you can take your agreement back at any time. When something in the app fails, it sends a report about the fault with the number of your account, but without passwords, messages or contact details.

By creating an account you agree that Q&V uses your information as this notice says.`;
