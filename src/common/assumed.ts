/**
 * Paths, layout names and codes of the back end that we had to guess: correct them here when it turns out to use
 * others. Guessed fields that stand where they are used are listed in docs/backend.md.
 */
export const assumed = {
  // Every kind of record
  /** names of layouts; those of documents, goods, members and counterparts are their bases */
  layouts: {
    machine: 'devicelist',
    complaint: 'customercomplaint',
    contact: 'customerlistlinkman',
    followUp: 'customertrack',
    balance: 'arrearage',
    project: 'project',
    task: 'task',
  },
  /** what "auditing" takes of a document under approval */
  approveBody: (gid: string | undefined, Remark: string) => ({ ids: [gid], Remark }),
  /** what "unauditing" takes of it: the step that decides again, or nothing for the document's maker */
  rejectBody: (gid: string | undefined, Remark: string, RejectTo: string | number) => ({
    ids: [gid],
    Remark,
    RejectTo,
  }),
  /** the ApprovalResult of a step that agreed: a document can be sent back to it */
  approvalPassed: 0,
  /** what a line cites as its TargetEntityType, by the code of the cited document or order */
  citedLineType: (code: string) => `${code}Detail`,
  /** the order that a note, an application or a stock document was made for; stock lists are asked by it too */
  orderOfDocument: { Gid: 'DTargetEntityGid', Id: 'DTargetEntityId' } as const,

  // Orders
  /** follows "service" or "install": lists what was done with the order BillGid */
  orderLog: 'log',
  /** follows these too, and the bases of purchases, sales and their returns: what was spent on one */
  expenses: 'expense',
  /** what an order was offered for, and what its people earn or pay by it */
  quotations: 'offeritem',
  commissions: 'deduct',
  punishments: 'punish',
  /** what a stock-out's or an application's line cites, when it was made for a material of an order */
  materialEntity: { service: 'ServiceMaterial', install: 'InstallMaterial' },

  // Messages and feedback
  /** what the summary of one kind's messages holds: how many are unread, and the newest one */
  messageSummary: { unread: 'UnReadCount', text: 'Content', time: 'LastTime' } as const,
  message: { title: 'Title', text: 'Content', time: 'CreateTime' } as const,
  /** a feedback that is withdrawn, and one that is settled; each takes ids */
  cancelFeedback: 'feedback/cancel',
  closeFeedback: 'feedback/close',
  /** adds an answer to a feedback: `gid` and `Content`; the record holds all of them under this name */
  replyFeedback: 'feedback/reply',
  feedbackReplies: 'Replies' as const,
  /** what a feedback sends as `NetType` */
  networkCodes: { unknown: '0', none: '1', wifi: '3', cellular: '6' },

  // Customers
  /** gives customers to another salesman; takes ids and SellerId */
  assignCustomer: 'customerlist/distribute',
  /** the record-kind code of a customer's machine */
  machineCode: 'DeviceList',
  /** the query of service contracts: their status as it is shown */
  contractStatus: 'CurStatusName',
  /** ends a contract before its time; takes ids */
  endContract: 'servicecontract/end',
  /** sends technicians on a maintenance visit; takes ids and TecMemberIds */
  dispatchMaintenance: 'maintenanceallot/dispatch',
  /** keeps the complaints; their record-kind code, and the values of HandleResult */
  complaints: 'customercomplaint',
  complaintCode: 'CustomerComplaint',
  complaintResults: ['已解决', '部分解决', '未解决'],
  /** a complaint that is withdrawn, and one that was seen to; the latter also takes HandleResult and HandleContent */
  cancelComplaint: 'customercomplaint/cancel',
  handleComplaint: 'customercomplaint/handle',

  // Master data
  /** takes the Gid of a goods item and, as AttachmentIds, all its pictures, the default one first */
  changeGoodsPictures: 'goods/updatepics',
  /** the InOrOut of goods that come in */
  incomingPrices: 1,
  /** what a branch is paid for a service item, in the catalogue's record */
  itemBranchPrice: 'BranchChargePrice' as const,
  /** the RoyaltyType of a commission that is an amount, not a ratio */
  fixedCommission: '1',
  /** keeps the tax rates */
  taxRates: 'taxratelist',
  /** follows a class tree: reads one class by its `id`, since the tree tells no Gid */
  readClass: 'getbyid',
  /** the class that another one lies below */
  classAbove: 'FatherId' as const,
  /** whether a charge item is income (0) or an expense (1), in its record and in the query */
  chargeItemSide: 'ItemType' as const,
  /** code table of the work shifts */
  workShift: 'workshift',

  // Stock
  /** how much each depot holds of each goods item, by GoodsGid, StockId, both of them, or StockAttr (1: waste) */
  depotStock: 'depotstock',
  /** leaves out of a stock inquiry what no longer lies there */
  hidesZeroStock: 'HideZeroStock',
  /** lists the incoming batches, under "stock" */
  stockInBatches: 'batchlist',
  /** what the statuses of a serial number mean */
  serialStatus: { inStock: 1, gone: 2, unknownGoods: 100, expected: 101 },
  /** take a `name` and return the company's reason of that name; only the first is known */
  reasonOf: { InStockReason: 'instockreason/fromto', OutStockReason: 'outstockreason/fromto' },
  /** the Type of a note that brings goods back */
  broughtBackTypes: { good: '2', broken: '3' },
  /** follows "broughtback": lists the drawn goods of audited notes that have not come back whole */
  drawnLines: 'drawnlist',
  /** what a line that brings such goods back cites, as its TargetEntityType */
  drawnLineType: 'BroughtBackDetail',

  // Trade, notes and reports
  /** closes a sales order, and takes it up again; each takes ids */
  closeSellPlan: 'sellplan/close',
  restartSellPlan: 'sellplan/start',
  /** a receive note whose goods have come, and a send note whose goods are on their way */
  confirmReceive: 'receive/take',
  confirmSend: 'send/sndconfirm',
  /** what both call their notes, as the steps back do */
  confirmedNotes: 'gids',
  /** the key of a send note's shipping style, which shows as ShippingStyleName */
  shippingStyle: 'ShippingStyleId' as const,
  /** the query of the reports: which of a document's dates the period is about */
  reportDateType: 'DateType',
  /** its values */
  reportDates: {
    business: 'BillDate',
    audit: 'ChkDate',
    settlement: 'ChargeDate',
    expiry: 'ProductExpiredTime',
    production: 'ProductCreatedTime',
    arrival: 'CreateTime',
  },

  // Finance
  /** the query of a counterpart's open items: "应收" or "应付", and "baddebt" for what can be written off */
  openItemSide: 'Type',
  openItemUse: 'AccountType',
  /** the query of the finance counterparts: who may be chosen for which document */
  counterpartKind: 'Type',
  /** the same query, by their type. The codes are doubtful: stock documents send 1 for customers and suppliers alike */
  counterpartType: 'CusType',
  counterpartTypes: [
    { value: 2, text: '客户' },
    { value: 1, text: '厂商' },
  ],
  /** the same query: 1 for those with an open balance */
  counterpartsWith: 'DataType',
  /** what "arrearage/get" takes for a row of the balances that does not name its counterpart: the row's Gid */
  balanceKey: 'gid',

  // Office
  /** ends a project before its time, when it is done, and takes it up again; each with its ids */
  closeProject: 'project/close',
  completeProject: 'project/complete',
  restartProject: 'project/start',
  projectStatus: { running: 0, completed: 1, closed: 2 },
  /** takes a task on, drops it, ends it; each with its ids. Dispatching also takes ExecutorId */
  acceptTask: 'task/accept',
  cancelTask: 'task/cancel',
  completeTask: 'task/complete',
  dispatchTask: 'task/dispatch',
  /** follows "task": lists the tasks of ProjectId as `Id` and `text`, to name one that must be done before */
  earlierTasks: 'preposelist',
  /** the record-kind code of a project's bill of materials; in small letters it is its base and layout */
  billOfMaterials: 'ProjectBom',
  /** what a check-in sends: 0 for who comes, 1 for who goes */
  checkType: 'CheckType' as const,
  /** settles the exception of a check record; takes ids, CurStatus, IsDoubt and Remark */
  handleCheck: 'check/handle',
  /** the query of the attendance: what else its records are told apart by */
  checkFilters: { isSupplement: 'IsSupplement', outcome: 'CheckStatus', shift: 'CheckWorkShiftId' },
  /** in that query `CurStatus` asks whether a record is in doubt */
  checkDoubt: { yes: '1', no: '0' },
  /** keep the places of attendance, and the notepad */
  checkPositions: 'checkposition',
  notepad: 'notepad',

  // The member and the company
  /** takes OldPassword, Password and ConfirmPassword as digests */
  changePassword: 'member/modifypwd',
  /** changes the signed-in member's own fields, the picture as FacePic */
  changeMyInfo: 'member/updatemyinfo',
  /** the company's own record; what changes it takes the same fields */
  company: 'team/get',
  changeCompany: 'team/update',
  /** who has changed what */
  systemLog: 'systemlog',
}
