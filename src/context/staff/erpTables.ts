/** The hierarchy of the staff portal's screens, tabs and features. */

/** Older permission names, and the access key that each stands for. */
export const LEGACY_FLAG_KEY: Readonly<Record<string, string>> = {
  export_access: 'Export',
  contacts_access: 'Contacts',
  send_message_access: 'Broadcast',
  templates_access: 'Templates',
  team_chat: 'TeamChat',
  inventory_list: 'JewelleryInventory',
  category_list: 'JewelleryCategory',
  approval_list: 'JewelleryApproval',
  customer_ledger: 'CustomerLedger',
  material_issue: 'MaterialIssueScan',
  scan_qr: 'QrScan',
  ai_assistant: 'feat.ai_assistant',
  dash_sticky: 'feat.sticky',
  dash_activity: 'dash.activity',
  dash_quick_tools: 'dash.quick_tools',
  dash_business: 'dash.business',
  dash_money_owed: 'dash.money_owed',
  dash_orders: 'dash.orders',
  dash_top_categories: 'dash.top_categories',
  dash_alerts: 'dash.recent_activity',
  more_voice_language: 'more.voice_language',
  more_delete_account: 'act.delete_account',
  doc_approve: 'act.doc_approve',
  announce_publish: 'act.announce_publish',
  update_discount: 'act.update_discount',
  cost_show: 'vis.cost',
  gp_show: 'vis.gp',
};

/**
 * `can` checks this list before the disabled keys, so these screens open only for an admin and
 * only once the switches have been set. `can('KillSwitch')` is false at first and true after
 * `setAccessStore([], true)`; naming the screen in the disabled list changes nothing.
 */
export const ADMIN_ROLE_SCREENS: readonly string[] = [
  'KillSwitch',
  'Sessions',
  'MailConfig',
  'AppUserAccess',
  'SwitchUser',
];
/**
 * None of these is a child in `SCREEN_PARENT`, so `expandDisabled` doesn't add them on account of
 * another key. They are disabled only when listed themselves.
 */
export const PERSONAL_SCREENS: readonly string[] = ['MyProfile', 'Security', 'MyActivity'];

/** Turns "parent: children" into "child: parent", in order. */
const parentsOf = (
  families: [parent: string, children: string][],
  join = (_p: string, c = '') => c,
) =>
  Object.fromEntries(
    families.flatMap(([parent, children]) =>
      children.split(' ').map((child) => [join(parent, child), parent]),
    ),
  ) as Readonly<Record<string, string>>;

/**
 * The screen is part of the key because tab names repeat: `diamond` occurs under `InvListing` and
 * `InvStatement`, and with bare names the later entry would overwrite the earlier. `allowedTabs`
 * builds the same `screen.tab` string, so the spelling here must match the keys of the tabs passed
 * to it. A tab must be listed here before it can be switched off: `ReportsDashboard.sales` can be,
 * while an unlisted `ReportsDashboard.new` is shown regardless.
 */
export const TAB_PARENT = parentsOf(
  [
    ['ReportsDashboard', 'overview purchase sales orders wip inventory'],
    ['InvListing', 'diamond gemstone metal'],
    ['InvStatement', 'diamond gemstone metal'],
    ['WhStatement', 'diamond gemstone metal'],
    ['LocationReport', 'jewellery diamond gemstones metals'],
    ['ConsignmentReport', 'outward inward'],
    ['SalesPl', 'summary'],
    ['CertsMatrix', 'noncert'],
    ['RepairAftersales', 'scorecard'],
    ['WorkInProgress', 'summary'],
    ['TechnicianProductivity', 'summary'],
    ['ReceiptEntry', 'direct_income list'],
    ['Catalogue', 'build'],
    ['TeamChat', 'clients'],
  ],
  (screen, tab) => `${screen}.${tab}`,
);

/**
 * The children are full access keys already, so the default `join` leaves them as they are. A
 * parent may be a screen, such as `TeamChat`, or another feature. Through the last entry,
 * `expandDisabled(['vis.gp'])` also yields `vis.cost`, so hiding the margin hides the cost. Each
 * child can have one parent only, since a repeated child would replace the earlier entry.
 */
export const FEATURE_PARENT = parentsOf([
  ['TeamChat', 'feat.chat_fab feat.chat_alerts feat.chat_push'],
  ['feat.ai_assistant', 'feat.interpreter'],
  ['feat.notifications', 'feat.activity_drawer more.alerts_tasks'],
  ['feat.launcher', 'feat.launcher.hrms feat.launcher.chat'],
  ['vis.gp', 'vis.cost'],
]);

/** Order matters: `expandDisabled` makes a single pass from the top. */
export const SCREEN_PARENT: Readonly<Record<string, string>> = {
  ...parentsOf([
    ['Dashboard', 'CategoryBreakdown'],
    ['Events', 'EventGallery'],
    [
      'ExpenseClaims',
      'ExpenseHome ExpenseClaimEdit ExpenseClaimDetail ExpenseApprovals ExpenseAdvances ' +
        'ExpenseAdvanceDetail ExpenseStatement ExpenseSettings ExpenseReports ExpenseToPay',
    ],
    [
      'MarketingStudio',
      'MktHome MktTools MktBusinessSetup MktCreate MktSocial MktAssets MktProducts MktBlogs ' +
        'MktVideos MktProductPhotoStudio MktCampaigns MktCalendar MktSends MktWhatsApp ' +
        'MktWorkflows MktContacts MktApprovals MktSwipe MktAnalytics MktLogs MktProductAlerts ' +
        'MktNewsletters MktTemplates MktUsage MktChannels MktPause',
    ],
    ['MktProducts', 'MktProductDetail'],
    ['MktCampaigns', 'MktCampaignPlanner MktCampaignPlanReview MktCampaignDetail'],
    ['MktApprovals', 'MktReviewPost'],
    ['MktSocial', 'MktSocialNew MktSocialDetail MktSchedulePost'],
    ['MktChannels', 'MktConnectAccount MktEmailSetup'],
    ['MktAssets', 'MktAssetDetail'],
    ['MktContacts', 'MktImportContacts MktAddContact'],
    ['MktSends', 'MktSendDetail MktDeliveryReport MktDeliveryIssues'],
    ['MktBlogs', 'MktBlogDetail'],
    ['MktVideos', 'MktVideoDetail'],
    ['MktProductAlerts', 'MktProductAlertsWa MktProductAlert'],
    ['MktLogs', 'MktGeneration'],
    ['MktNewsletters', 'MktNewsletter MktNewsletterReview MktNewsletterClassic'],
  ]),
  ...TAB_PARENT,
  ...FEATURE_PARENT,
};
