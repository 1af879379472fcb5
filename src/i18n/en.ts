/**
 * Holds the English wording of the interface in two forms: texts looked up by key, and phrases
 * that serve as their own key. The languages module copies the keyed texts into its English
 * dictionary, which `t` reads while English is current and falls back on when another language
 * lacks a key. The types derived from both forms let the compiler demand complete tables, so an
 * entry added here has to be translated before a table of that type compiles again. The phrases
 * exist only as a type, because English shows the phrase itself and needs no values for them at
 * run time.
 */
export const STRINGS = {
  home: 'Home',
  shop: 'Collection',
  orders: 'Orders',
  wishlist: 'Wishlist',
  account: 'Account',
  cart: 'Cart',
  search: 'Search',
  offers: 'Offers',
  notifications: 'Alerts',
  my_orders: 'My Orders',
  rewards: 'Rewards',
  compare: 'Compare',
  gift_cards: 'Gift Cards',
  membership: 'Membership Club',
  refer: 'Refer & Earn',
  emi: 'EMI Plans',
  addresses: 'Saved Addresses',
  edit_profile: 'Edit Profile',
  change_password: 'Change Password',
  support: 'Support',
  logout: 'Logout',
  currency: 'Currency',
  appearance: 'Appearance',
  language: 'Language',
  exhibitions: 'Exhibitions',
  exhibition_search: 'Exhibition Search',
  information: 'Information & Policies',
  checkout: 'Checkout',
  place_order: 'Place Order',
  add_to_cart: 'Add to Cart',
  buy_now: 'Buy Now',
  view_all: 'View all',
  menu: 'Menu',
  welcome_back: 'Welcome Back',
  login_to_account: 'Login to your account',
  workplace_login: 'Workplace Login',
  workplace_sub: 'Sign in with your HRMS account',
  admin_erp: 'Admin · ERP',
  admin_sub: 'Sign in to the Business Suite',
  role_customer: 'Customer',
  role_workplace: 'Workplace',
  role_admin: 'Admin',
  email_ph: 'Enter your email address',
  employee_email_ph: 'Employee email',
  password_ph: 'Enter your password',
  remember_me: 'Remember me',
  forgot_password: 'Forgot Password?',
  login: 'Login',
  signing_in: 'Signing in…',
  or_continue_with: 'or continue with',
  dont_have_account: "Don't have an account? ",
  create_account: 'Create Account',
  mobile_number: 'Mobile Number',
  customer_portal: 'CUSTOMER PORTAL',
  trust_secure: '100% Secure',
  trust_secure_sub: 'Your data is protected',
  trust_certified: 'Certified Diamonds',
  trust_certified_sub: 'IGI Certified Excellence',
  trust_authentic: 'Lifetime Authenticity',
  trust_authentic_sub: 'Guaranteed for Life',
  settings: 'Settings',
  appearance_language: 'Appearance & Language',
  text_size: 'Text Size',
  text_size_hint: 'Make everything smaller or larger across the app.',
  theme: 'Theme',
  mode_light: 'Light',
  mode_dark: 'Dark',
  mode_system: 'System',
  accent_color: 'Accent Colour',
  preferences: 'PREFERENCES',
  update_password: 'Update your password',
  self_service: 'SELF SERVICE',
  hr_admin: 'HR / ADMIN',
  sign_out_workplace: 'Sign out of Workplace',
  settings_saved_note: 'Changes save automatically and stay after you reopen the app.',
  menu_attendance: 'Attendance',
  menu_leaves: 'My Leaves',
  menu_overtime: 'Overtime',
  menu_holidays: 'Holidays',
  menu_salary: 'Salary Structure',
  menu_payslips: 'Payslips',
  gradient_theme: 'Gradient Theme',
  gradient_hint: 'Give the whole app a two-colour gradient look.',
  mail_from: 'From',
  mail_to: 'To',
};

/**
 * Takes its keys from `STRINGS`, so a key added or renamed there is a compile error in each table
 * of `TABLES` until the table follows. The values are plain strings: a blank text, or one left in
 * English, still compiles, and the blank ones are caught only by the tables test. Calls are not
 * covered either, because `t` accepts any string as its key. A misspelt key therefore compiles and
 * shows the caller's fallback, or the key itself if there is none.
 */
export type Strings = Record<keyof typeof STRINGS, string>;

/** The phrases that each language translates; others go to machine translation. */
type Phrase =
  | 'Home'
  | 'Requests'
  | 'Inbox'
  | 'More'
  | 'Attendance'
  | 'Apply Leave'
  | 'My Leaves'
  | 'Payslips'
  | 'Salary'
  | 'Holidays'
  | 'Calendar'
  | 'Profile'
  | 'Employees'
  | 'Payroll'
  | 'Overtime'
  | 'Present'
  | 'Absent'
  | 'On Leave'
  | 'Pending'
  | 'Approved'
  | 'Rejected'
  | 'All'
  | 'Paid'
  | 'Not run'
  | 'Payslip'
  | 'Basic salary'
  | 'Basic Salary'
  | 'Allowances'
  | 'Commissions'
  | 'Other payments'
  | 'Other Payments'
  | 'Deductions'
  | 'Net salary'
  | 'Net Salary'
  | 'Social Security / Statutory'
  | 'Advance Salary (EMI)'
  | 'Loan (EMI)'
  | 'Gross Salary'
  | 'Less: Social Security'
  | 'Overtime Pay'
  | 'Gross Earnings'
  | 'Net Pay'
  | 'Total Earnings'
  | 'Total Deductions'
  | 'Monthly'
  | 'Processed payslip'
  | 'Estimate'
  | 'Download PDF'
  | 'Print / Save as PDF'
  | 'Salary Structure'
  | 'Your monthly pay build-up'
  | 'My Attendance'
  | 'Punch history & summary'
  | 'No attendance'
  | 'Company holiday calendar'
  | 'No holidays'
  | 'Upcoming'
  | 'My details'
  | 'Email'
  | 'Phone'
  | 'Department'
  | 'Designation'
  | 'Joined'
  | 'Blood group'
  | 'Bank'
  | 'Bank name'
  | 'Save Changes'
  | 'My ID Card'
  | 'Login Activity'
  | 'Current password'
  | 'New password'
  | 'Update Password'
  | "You're all caught up"
  | 'ID Card'
  | 'Unavailable'
  | 'Your employee identity card'
  | 'Leave Report'
  | 'Requests & approvals'
  | 'Attendance Report'
  | 'Daily company attendance'
  | 'No matching employees'
  | 'No employees found'
  | 'Run & report monthly salary'
  | 'Run & report OT'
  | 'Date'
  | 'Clock In'
  | 'Clock Out'
  | 'Reason'
  | 'Add Overtime'
  | 'No overtime'
  | 'Submit Request'
  | 'OT requests & hours'
  | 'Apply OT'
  | 'Balance & history'
  | 'Apply for Leave'
  | 'No leave records'
  | 'Half day'
  | 'Submit a new request'
  | 'From'
  | 'To'
  | 'No payslips yet'
  | 'Monthly salary slips'
  | 'Attendance · holidays · leave'
  | 'Login Branding'
  | 'My punch record'
  | 'Company calendar'
  | 'Pay components'
  | 'Monthly slips'
  | 'Directory'
  | 'Employee'
  | 'My Profile'
  | 'WORKPLACE'
  | 'Empowering People'
  | 'Welcome back,'
  | 'HR / Admin'
  | "TODAY'S ATTENDANCE"
  | 'IN'
  | 'OUT'
  | 'Punched in'
  | 'Not punched in'
  | 'Punched out'
  | 'Not punched out'
  | 'Tap to Punch'
  | 'Punch Out'
  | 'Done'
  | 'SELF SERVICE'
  | 'View all'
  | 'My record'
  | 'New request'
  | 'History'
  | 'Salary details'
  | 'My profile'
  | 'Your data is secure'
  | 'Enterprise-grade security keeps your information safe and private.'
  | 'Loading workplace…'
  | 'AI Menu'
  | 'Run & report'
  | 'Customise the login'
  | 'View profile'
  | 'Customise the Workplace login'
  | 'No activity yet'
  | 'Recent sign-ins to your account'
  | 'Personal Information'
  | 'Update your personal details'
  | 'BASIC'
  | 'EMERGENCY CONTACT'
  | 'Date of birth'
  | 'Marital status'
  | 'Contact name'
  | 'Contact phone'
  | 'Contact email'
  | 'Contact address'
  | 'Bank Details'
  | 'Manage your bank account'
  | 'ACCOUNT'
  | 'Account holder name'
  | 'Account number'
  | 'Branch'
  | 'IBAN (optional)'
  | 'Save Bank Details'
  | 'Job Information'
  | 'Your job & department'
  | 'Employee ID'
  | 'Employment type'
  | 'Date of joining'
  | 'Work email'
  | 'Education'
  | 'Educational qualifications'
  | 'No qualifications yet'
  | 'Add Qualification'
  | 'Edit Qualification'
  | 'Degree / Course'
  | 'Institution'
  | 'Field of study'
  | 'Start year'
  | 'End year'
  | 'Grade / CGPA'
  | 'Documents'
  | 'Upload & manage documents'
  | 'No documents yet'
  | 'Upload Document'
  | 'Document name'
  | 'Choose a photo / scan'
  | 'Upload'
  | 'Change Password'
  | 'Update your account password'
  | 'Confirm new password'
  | 'Passwords match'
  | 'Passwords do not match'
  | 'Search name, role, department'
  | 'Profile & details'
  | 'CONTACT'
  | 'ABOUT'
  | 'Call'
  | 'Status'
  | 'Active'
  | 'Inactive'
  | 'Save'
  | 'Recent Notifications'
  | 'View All'
  | 'Quick Actions'
  | "Today's Attendance"
  | 'Attendance This Month'
  | 'Total Employees'
  | 'Late Today'
  | 'View Attendance'
  | 'Add Employee'
  | 'Request'
  | 'Upcoming Holidays'
  | 'Birthdays'
  | 'Team Chat'
  | 'Settings'
  | 'My Account'
  | 'Notifications'
  | 'Overtime (This Month)'
  | 'Manage your profile and preferences'
  | 'PROFILE & ACCOUNT'
  | 'Edit Profile'
  | 'View your job and department details'
  | 'Manage your educational qualifications'
  | 'Upload and manage your documents'
  | 'Manage your bank account details'
  | 'Logout'
  | 'Full Name'
  | 'Address'
  | 'Blood Group'
  | 'Date of Birth'
  | 'Marital Status'
  | 'Emergency Contact'
  | 'Employee Code'
  | 'Date of Joining'
  | 'Employee Type'
  | 'Account Title'
  | 'Account Number'
  | 'Bank Name'
  | 'Old Password'
  | 'New Password'
  | 'Confirm Password'
  | 'Add Education'
  | 'Degree'
  | 'Institute'
  | 'Year'
  | 'Grade'
  | 'Discover brilliance. Crafted for you.'
  | 'Search jewellery, orders, offers…'
  | 'Shop by Category'
  | 'Recommended for You'
  | 'Certified Jewellery'
  | 'Lifetime'
  | 'Exchange'
  | 'Free & Secure'
  | 'Shipping'
  | 'Customer Support'
  | 'Shop Now'
  | 'Timeless Elegance'
  | 'Crafted to Perfection'
  | 'Welcome back'
  | 'My Orders'
  | 'My Quotations'
  | 'My PO'
  | 'Update Discount'
  | 'New Discount'
  | 'Currency Rate'
  | 'Submit'
  | 'Appearance'
  | 'TEXT SIZE'
  | 'MODE'
  | 'ACCENT'
  | 'Light'
  | 'Dark'
  | 'Reset to store default'
  | 'Wishlist'
  | 'Account'
  | 'Hello,'
  | 'Welcome to your customer portal dashboard.'
  | 'Account Name'
  | 'Ledger Account'
  | 'Balance (DR)'
  | 'Account Information'
  | 'Menu'
  | 'Please enter email and password.'
  | 'Your session expired — please sign in again.'
  | 'Please wait…'
  | 'Select Language'
  | 'Create Your Account'
  | 'Join'
  | 'and experience brilliance like never before.'
  | 'Enter your full name'
  | 'Enter your mobile number'
  | 'Create a strong password'
  | 'Confirm your password'
  | 'I agree to the'
  | 'Terms & Conditions'
  | 'and'
  | 'Privacy Policy'
  | 'I Agree & Continue'
  | 'Or sign up with'
  | 'Phone OTP'
  | 'Already have an account?'
  | 'Sign In'
  | 'Please fill all required fields.'
  | 'Mobile number is required.'
  | 'Password must be at least 6 characters.'
  | 'Passwords do not match.'
  | 'Please accept the Terms & Privacy Policy.'
  | 'Account created'
  | 'Your account is waiting for admin approval. Once it is approved you can sign in and start using the app.'
  | 'Your account is waiting for admin approval.'
  | 'Go to Sign In'
  | 'Mobile Login'
  | 'Verify Code'
  | 'Enter your mobile number to receive a verification code.'
  | 'Enter mobile number'
  | 'Enter the 6-digit code sent to'
  | 'A 6-digit code was sent to your mobile.'
  | '6-digit code'
  | 'Send Code'
  | 'Verify & Continue'
  | 'Change number / Resend code'
  | 'Please enter a valid mobile number.'
  | 'Enter the 6-digit code.'
  | 'Invalid or expired code.'
  | 'Reset Password'
  | "Enter your email and we'll send you a 6-digit code to reset your password."
  | 'Please enter your email.'
  | 'Enter Reset Code'
  | 'We sent a code to'
  | '. Enter it below with your new password.'
  | 'A reset code has been sent to your email.'
  | 'Resend code'
  | 'Back to Login'
  | 'Email or mobile number'
  | 'Password'
  | 'Show password'
  | 'Hide password'
  | 'Go back'
  | 'Close'
  | 'I agree to the Terms & Conditions and Privacy Policy'
  // Shown while no server is available for machine translation.
  | 'Loading your experience…'
  | 'Loading'
  | 'Unable to load'
  | 'Retry'
  | 'Try again'
  | 'Network error — is the API reachable?'
  | 'The server took too long to answer — try again, or use a smaller file.'
  | 'Something went wrong'
  | 'This screen could not be displayed. Try again to return to the app.'
  | 'Back to start'
  | "We'll be"
  | 'right back'
  | "The app is under maintenance. We're polishing things to give you a better experience."
  | 'Please check again shortly'
  | 'Thank you for your patience!'
  | 'Follow us for updates'
  // Onboarding and updates.
  | 'Skip'
  | 'Skip introduction'
  | 'WELCOME TO'
  | 'Your trusted destination for certified diamond jewellery.'
  | 'Get Started'
  | 'I already have an account'
  | 'Trusted Quality'
  | 'Certified & Authentic'
  | 'Premium Collection'
  | 'Exquisite Designs for Everyone'
  | 'Dedicated Support'
  | "We're here for you always"
  | 'Update Required'
  | 'A new version of the app is available. Please update to the latest version to continue — it brings new features, improvements and important fixes.'
  | 'INSTALLED'
  | 'REQUIRED'
  | 'Update Now'
  | 'Updating keeps your data secure & in sync.'
  | 'Update Available'
  | 'Download Update'
  | 'Please download the latest app, then uninstall the old app and install the newly downloaded one.'
  | 'This update is required to continue.'
  | 'Later'
  | 'Connection problem'
  | 'This page could not be loaded. Check your connection.'
  | 'Opening workspace…'
  | 'Stock no.';

/**
 * Demands a text for each phrase. Lookup compares the whole phrase, forgiving only spaces around
 * it, so case and punctuation matter: "Basic salary" and "Basic Salary" are two keys and need two
 * entries. If a screen's wording changes but its phrase here does not, the tables no longer match,
 * and the new wording stays English until a machine translation arrives. Some wordings would never
 * get one: "Enter the 6-digit code." contains a digit, which `translatable` refuses, so it depends
 * on its entry here. Where a phrase equals an already translated string, the phrase's entry wins,
 * because `load` adds the phrases last.
 */
export type Phrases = Record<Phrase, string>;
