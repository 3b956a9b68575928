/** Names of the back end that we had to guess: correct them here when it turns out to use others. */
export const assumed = {
  /** code table of the work shifts */
  workShift: 'workshift',
  /** takes OldPassword, Password and ConfirmPassword as digests */
  changePassword: 'member/modifypwd',
  /** changes the signed-in member's own fields, the picture as FacePic */
  changeMyInfo: 'member/updatemyinfo',
  /** takes the Gid of a goods item and, as AttachmentIds, all its pictures, the default one first */
  changeGoodsPictures: 'goods/updatepics',
  /** follows "service" or "install": lists what was done with the order BillGid */
  orderLog: 'log',
  /** follow these too: what was spent on an order, what it was offered for, what its people earn or pay by it */
  expenses: 'expense',
  quotations: 'offeritem',
  commissions: 'deduct',
  punishments: 'punish',
  /** what a branch is paid for a service item, in the catalogue's record */
  itemBranchPrice: 'BranchChargePrice',
  /** keeps the tax rates */
  taxRates: 'taxratelist',
  /** follows a class tree: reads one class by its `id`, since the tree tells no Gid */
  readClass: 'getbyid',
  /** the class that another one lies below */
  classAbove: 'FatherId',
  /** whether a charge item is income (0) or an expense (1), in its record and in the query */
  chargeItemSide: 'ItemType',
  /** the query of a counterpart's open items: "应收" or "应付", and "baddebt" for what can be written off */
  openItemSide: 'Type',
  openItemUse: 'AccountType',
  /** ends a project before its time, when it is done, and takes it up again; each with its ids */
  closeProject: 'project/close',
  completeProject: 'project/complete',
  restartProject: 'project/start',
  /** takes a task on, drops it, ends it; each with its ids. Dispatching also takes ExecutorId */
  acceptTask: 'task/accept',
  cancelTask: 'task/cancel',
  completeTask: 'task/complete',
  dispatchTask: 'task/dispatch',
  /** follows "task": lists the tasks of ProjectId as `Id` and `text`, to name one that must be done before */
  earlierTasks: 'preposelist',
  /** what a check-in sends: 0 for who comes, 1 for who goes */
  checkType: 'CheckType',
  /** settles the exception of a check record; takes ids, CurStatus, IsDoubt and Remark */
  handleCheck: 'check/handle',
  /** the query of the attendance: what else its records are told apart by */
  checkFilters: { isSupplement: 'IsSupplement', outcome: 'CheckStatus', shift: 'CheckWorkShiftId' },
  /** in that query `CurStatus` asks whether a record is in doubt */
  checkDoubt: { yes: '1', no: '0' },
  /** gives customers to another salesman; takes ids and SellerId */
  assignCustomer: 'customerlist/distribute',
  /** the query of service contracts: their status as it is shown */
  contractStatus: 'CurStatusName',
  /** ends a contract before its time; takes ids */
  endContract: 'servicecontract/end',
  /** sends technicians on a maintenance visit; takes ids and TecMemberIds */
  dispatchMaintenance: 'maintenanceallot/dispatch',
  /** a complaint that is withdrawn, and one that was seen to; the latter also takes HandleResult and HandleContent */
  cancelComplaint: 'customercomplaint/cancel',
  handleComplaint: 'customercomplaint/handle',
  /** the query of the reports: which of a document's dates the period is about */
  reportDateType: 'DateType',
  /** how much each depot holds of each goods item, by GoodsGid, StockId or StockAttr (1: waste) */
  depotStock: 'depotstock',
  /** leaves out of a stock inquiry what no longer lies there */
  hidesZeroStock: 'HideZeroStock',
  /** follows "broughtback": lists the drawn goods of audited notes that have not come back whole */
  drawnLines: 'drawnlist',
  /** what a line that brings such goods back cites, as its TargetEntityType */
  drawnLineType: 'BroughtBackDetail',
  /** a receive note whose goods have come, and a send note whose goods are on their way */
  confirmReceive: 'receive/take',
  confirmSend: 'send/sndconfirm',
  /** what both call their notes, as the steps back do */
  confirmedNotes: 'gids',
  /** the key of a send note's shipping style, which shows as ShippingStyleName */
  shippingStyle: 'ShippingStyleId',
  /** closes a sales order, and takes it up again; each takes ids */
  closeSellPlan: 'sellplan/close',
  restartSellPlan: 'sellplan/start',
  /** what a line cites as its TargetEntityType, by the code of the cited document or order */
  citedLineType: (code: string) => `${code}Detail`,
  /** the order that a note, an application or a stock document was made for, in its record */
  orderOfDocument: { Gid: 'DTargetEntityGid', Id: 'DTargetEntityId' },
  /** lists the incoming batches, under "stock" */
  stockInBatches: 'batchlist',
  /** the company's own record; what changes it takes the same fields */
  company: 'team/get',
  changeCompany: 'team/update',
  /** who has changed what */
  systemLog: 'systemlog',
  /** the query of the balances: also those of counterparts with whom nothing is open */
  settledToo: 'IsShowAll',
  /** the query of the finance counterparts: who may be chosen for which document */
  counterpartKind: 'Type',
  /** the same query, by their type. The codes are doubtful: stock documents send 1 for customers and suppliers alike */
  counterpartType: 'CusType',
  counterpartTypes: [
    { value: 2, text: '客户' },
    { value: 1, text: '厂商' },
  ],
  /** what "arrearage/get" takes for a row of the balances that does not name its counterpart: the row's Gid */
  balanceKey: 'gid',
  /** the query of the finance counterparts: 1 for those with an open balance */
  counterpartsWith: 'DataType',
  /** what "auditing" takes of a document under approval */
  approveBody: (gid: string, Remark: string) => ({ ids: [gid], Remark }),
  /** what "unauditing" takes of it: the step that decides again, or nothing for the document's maker */
  rejectBody: (gid: string, Remark: string, RejectTo: string | number) => ({ ids: [gid], Remark, RejectTo }),
  /** what the summary of one kind's messages holds: how many are unread, and the newest one */
  messageSummary: { unread: 'UnReadCount', text: 'Content', time: 'LastTime' },
  message: { title: 'Title', text: 'Content', time: 'CreateTime' },
  /** a feedback that is withdrawn, and one that is settled; each takes ids */
  cancelFeedback: 'feedback/cancel',
  closeFeedback: 'feedback/close',
  /** adds an answer to a feedback: `gid` and `Content`; the record holds all of them under this name */
  replyFeedback: 'feedback/reply',
  feedbackReplies: 'Replies',
  /** what a feedback sends as `NetType` */
  networkCodes: { unknown: '0', none: '1', wifi: '3', cellular: '6' },
}
