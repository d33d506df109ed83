/**
 * Every server operation the pages can send, with its path below the server base. The shell gets the path
 * exactly as it stands here. An answer belongs to the first operation with its path, so the order counts.
 */
export const serviceUrls = {
  // exception
  saveException: 'app/exception/saveException.json',
  queryException: 'app/exception/queryExceptionPage.json',

  // account
  generateToken: 'account/generateToken.json',
  sendLoginMsgCode: 'app/account/sendLoginMsgCode.json',
  SSOlogin: 'app/account/SSOlogin.json',
  login: 'app/account/login.json',
  privacyStatus: 'app/account/updatePrivacyStatus.json',
  changePayPwd: 'app/account/changePayPwd.json',
  retrievePayPwdSendMessge: 'app/account/retrievePayPwdSendMessge.json',
  checkPayPwdCode: 'app/account/checkPayPwdCode.json',
  checkEmailPayPwdCode: 'app/account/checkEmailPayPwdCode.json',
  rChangePayPwd: 'app/account/rChangePayPwd.json',
  changePwd: 'app/account/changePwd.json',
  queryIsCanSubmitApproval: 'app/account/queryUserList.json',
  checkwxLoginCode: 'app/account/sendWxVerifyCode.json',
  wxUserLogin: 'app/account/wxUserLogin.json',
  wxRegisterBinding: 'app/account/wxRegisterBinding.json',
  sendModifyMsgCode: 'app/account/sendModifyMsgCode.json',
  bindMobile: 'app/account/bindMobile.json',
  unBindMobile: 'app/account/unBindMobile.json',
  getConsumerUrl: 'app/account/quill/getServiceOnlineConsumerUrl.json',

  // crm
  checkSSOUrl: 'crm/sso/check.json',

  // sso
  authorizedUser: 'app/sso/authorizedUser.json',
  applyFeishuToken: 'app/sso/applyFeishuToken.json',
  feishuUnbind: 'app/sso/feishuUnbind.json',

  // par
  queryParByEmpNos: 'app/par/queryParByEmpNos.json',
  queryPar: 'app/par/query.json',
  queryParInfo: 'app/par/queryByParId.json',
  updatePar: 'app/par/updatePar.json',
  updateMemCard: 'app/par/update_MemCard.json',
  saveMemCard: 'app/par/save_MemCard.json',
  saveCert: 'app/par/save_Cert.json',
  updateCert: 'app/par/update_Cert.json',
  queryPars4tarnvik: 'app/par/queryPars4tarnvik.json',
  queryParForAppByParIds: 'app/par/queryParForAppByParIds.json',
  checkRealPar: 'app/par/checkRealPar.json',
  queryParPrefVOByParId: 'app/par/queryParPrefVOByParId.json',
  uploadAvatar: 'app/par/faviconUpload.json',
  updateParForH5: 'app/par/updateParForH5.json',

  // org
  queryByParIdsAll: 'app/org/par/queryByParIdsAll.json',
  queryTravelPolicy: 'app/org/travelPolicy/queryTravelPolicyList.json',
  queryTravelPolicyById: 'app/org/travelPolicy/queryTravelPolicyById.json',
  queryItemTravelPolicy: 'app/org/travelPolicy/queryItemTravelPolicyList.json',
  queryTravelPolicyList: 'app/org/travelPolicy/queryTravelPolicyList.json',
  queryApvRule: 'app/org/apvRule/queryApvRuleList.json',
  queryItemApvRule: 'app/org/apvRule/queryItemApvRuleList.json',
  queryApvRuleRefund: 'app/org/apvRule/queryApvRule.json',
  queryApvRuleById: 'app/org/apvRule/queryApvRuleById.json',
  queryApvRuleWithApverById: 'app/org/apvRule/queryApvRuleWithApverById.json',
  queryTempPsg: 'app/org/temppsg/queryTempPsgVagueForPage.json',
  delTempPsg: 'app/org/temppsg/batchDeleteTempPsg.json',
  saveTempPsg: 'app/org/temppsg/saveTempPsg.json',
  updateTempPsg: 'app/org/temppsg/updateTempPsg.json',
  queryApverList: 'app/org/apver/queryApverList.json',
  queryTravelTarget: 'app/org/corp/queryTravelTarget.json',
  queryCorpConfigByCode: 'app/org/config/queryCorpConfigByCode.json',
  queryServiceCode: 'app/org/serviceCode/queryList.json',

  // orgConfig
  queryCorpRisk: 'app/orgConfig/riskConfig/queryCorpRisk.json',
  queryOnlinePayment: 'app/orgConfig/onlinePayConfig/queryOnlinePayment.json',
  hotelOrderCache: 'app/orgConfig/hotelOrderCache/queryList.json',
  queryIntlCalcAgentServiceFee: 'app/orgConfig/serviceFee/calcAgentServiceFee.json',
  queryIntlCalcServiceFee: 'app/orgConfig/serviceFee/calcServiceFee.json',

  // department
  queryCostCenters: 'app/department/queryCostCenters.json',

  // item
  queryItemCostCenters: 'app/item/queryItemCostCenters.json',

  // biztrip
  bizTripSlipConfig: 'app/biztrip/bizTripSlipConfig/queryConfigPage.json',

  // bizTripSlip
  travelApvBack: 'app/bizTripSlip/approval/approvalBack.json',
  travelApvSubmit: 'app/bizTripSlip/approval/approvalSubmit.json',
  travelApvHistory: 'app/bizTripSlip/approval/queryBizTripSlipApvHistoryVOList.json',
  travelStateQueryPaged: 'app/bizTripSlip/approval/queryApvBizTripSlipFormVOPageResult.json',
  travelApvPass: 'app/bizTripSlip/approval/approvalPass.json',
  travelApvReject: 'app/bizTripSlip/approval/approvalReject.json',
  travelApvBatchPass: 'app/bizTripSlip/approval/batchApprovalPass.json',
  travelApvBatchReject: 'app/bizTripSlip/approval/batchApprovalReject.json',

  // approval
  queyApvInfoByApvNo: 'app/approval/queyApvInfoByApvNo.json',
  queryApvFormPaged: 'app/approval/queryApprovalFormShowVOPagedResult.json',
  queryApvFormShow: 'app/approval/queryApprovalFormShow.json',
  approvalItemCheck: 'app/approval/approvalControlValidate.json',
  psgApproveNumber: 'app/approval/queryApprovalBasicInfo.json',

  // address
  queryAdrList: 'app/address/queryAddressList.json',
  updateAdr: 'app/address/updateAddress.json',
  saveAdr: 'app/address/saveAddress.json',
  delAdr: 'app/address/delAddress.json',

  // flight
  queryAirBrief: 'app/flight/queryAirBrief.json',
  queryPage: 'app/flight/queryPage.json',
  queryFlightRule: 'app/flight/queryRule.json',
  queryFlightCompressed: 'app/flight/queryFlightCompressed.json',
  queryReturnFlightCompressed: 'app/flight/queryReturnFlightCompressed.json',
  queryCabin: 'app/flight/queryCabin.json',
  getEnjoyFlyingPrice: 'app/flight/getEnjoyFlyingPrice.json',
  querySpecificClassAllPrice: 'app/flight/querySpecificClassAllPrice.json',
  queryBaggageRules: 'app/flight/queryBaggageRules.json',

  // disease
  queryForFront: 'app/disease/queryForFront.json',

  // intl
  queryIntlFlight: 'app/intl/flight/queryFlight.json',
  queryMutiODFlightRealTime: 'app/intl/flight/queryMutiODFlightRealTime.json',
  queryIntlFullCabin: 'app/intl/flight/queryFullCabin.json',
  validateIntlAvailAndFare: 'app/intl/flight/validateAvailAndFare.json',
  freeCombIntlSolution: 'app/intl/flight/FreeCombIntlSolution.json',
  queryAirFareRules: 'app/intl/flight/queryAirFareRules.json',

  // insure
  queryInsureDetail: 'app/insure/insureConfig/query.json',

  // tkt
  flightPolicyPrice: 'app/tkt/policyPrice.json',
  checkPriceAndCabin: 'app/tkt/checkPriceAndCabin.json',
  checkPolicyAndCountFees: 'app/tkt/checkPolicyAndCountFees.json',
  multiPolicyPrice: 'app/tkt/multiPolicyPrice.json',

  // itinerary
  queryDeliveryFee: 'app/itinerary/config/queryByCorpCode.json',

  // journey
  getBaggagePrompt: 'app/journey/baggage/getPrompt.json',
  getBaggageDeliveryUrl: 'app/journey/baggage/getBaggageDeliveryUrl.json',
  getOrderVipUrl: 'app/journey/viproom/getAirPortListH5Url.json',
  getorderQueryH5url: 'app/journey/viproom/getorderQueryH5url.json',
  getVipOrderQueryH5url: 'app/journey/viproom/getOrderQueryH5Url.json',
  querytTicketNum: 'app/journey/train/querytTicketNum.json',
  queryTrainGrabFee: 'app/journey/train/getGlobalTrainGrabTicketLYFee.json',
  trainValidateTime: 'app/journey/train/validateTime.json',
  createTrainItem: 'app/journey/train/createTrainItem.json',
  createTrainTransferItem: 'app/journey/train/createTrainTransferItem.json',
  suppAmountForCreateTrainItem: 'app/journey/train/suppAmountForCreateTrainItem.json',
  biztripPaged: 'app/journey/biztrip/form/queryPaged.json',
  travelOrderUpdate: 'app/journey/biztrip/form/update.json',
  travelOrderSave: 'app/journey/biztrip/form/save.json',
  travelQueryBySlipId: 'app/journey/biztrip/form/queryBySlipId.json',
  queryApvJourneyPagedResult: 'app/journey/journey/queryApvJourneyPagedResult.json',
  queryJourDetailWithApvHisByNo: 'app/journey/journey/queryJourDetailWithApvHisByNo.json',
  queryJourDetailOthersWithApvHisByNo: 'app/journey/journey/queryJourDetailExcludeOthersWithApvHisByNo.json',
  updateJourneyHotelItem: 'app/journey/journey/updateJourneyHotelItem.json',
  queryJourneyList: 'app/journey/journey/queryJourneyListIncludeOrderByOthers.json',
  journeyAttachFile: 'app/journey/journey/addJourneyAttachFile.json',
  cancelJourney: 'app/journey/journey/cancelJourney.json',
  queryJourneyByNo: 'app/journey/journey/queryJourneyByNo.json',
  createJourney: 'app/journey/journey/createJourney.json',
  suppAmountForCreateJourney: 'app/journey/journey/suppAmountForCreateJourney.json',
  journeyRepeatValid: 'app/journey/journey/bookedJourRepeatValid.json',
  approvalPass: 'app/journey/approval/approvalPass.json',
  approvalReject: 'app/journey/approval/approvalReject.json',
  batchApprovalPass: 'app/journey/approval/batchApprovalPass.json',
  batchApprovalReject: 'app/journey/approval/batchApprovalReject.json',
  resendApvMail: 'app/journey/approval/resendApvMail.json',
  resendApvSms: 'app/journey/approval/resendApvSms.json',
  approvalBack: 'app/journey/approval/approvalBack.json',
  approvalSubmit: 'app/journey/approval/approvalSubmit.json',
  cancelHotelItem: 'app/journey/hotel/cancelHotelItem.json',
  removeHotelItem: 'app/journey/hotel/romoveHotelItem.json',
  guaranteeCodeRetrieve: 'app/journey/hotel/guaranteeCodeRetrieve.json',
  guaranteeComfirm: 'app/journey/hotel/guaranteeComfirm.json',
  bookHotel: 'app/journey/hotel/createHotelItem.json',
  applyCancel: 'app/journey/order/applyCancel.json',
  validateApplyCancel: 'app/journey/order/validateApplyCancel.json',
  submitOrder: 'app/journey/order/submitOrder.json',
  createCombinationJourney: 'app/journey/mix/createCombinationJourney.json',
  createIntlFlightItem: 'app/journey/intlFlight/createIntlFlightItem.json',
  checkTravelPolicy: 'app/journey/travelPolicy/checkTravelPolicy.json',
  buildRefFlight: 'app/journey/refFlight/buildRefFlight.json',

  // bctkt
  orderJudgeEleAuth: 'app/bctkt/itinerary/orderJudgeEleAuth.json',
  queryOrderDetailPageEleItinerary: 'app/bctkt/itinerary/queryOrderDetailPageEleItinerary.json',
  saveOrderEleHeaderCfg: 'app/bctkt/itinerary/saveOrderEleHeaderCfg.json',
  electronicItineraryPrint: 'app/bctkt/itinerary/electronicItineraryPrint.json',
  repushEleItinerary: 'app/bctkt/itinerary/repushEleItinerary.json',
  queryApvApprovalPagedResult: 'app/bctkt/bctkt/queryBCApvTicketPagedResult.json',
  queryDetailHandlingFee: 'app/bctkt/bctkt/queryRefundAndChangeFeeByTktIdsSign.json',
  refundList: 'app/bctkt/bctkt/queryBCTktWithHisList.json',
  queryHasVipRoom: 'app/bctkt/bctkt/queryHasVipRoom.json',
  queryBcTktHis: 'app/bctkt/bctkt/queryBCTktDetailWithHisByTktNo.json',
  bckqueryApvDetail: 'app/bctkt/btktapply/queryApvDetail.json',
  bcApprovalReject: 'app/bctkt/btktapply/approvalReject.json',
  bcApprovalPass: 'app/bctkt/btktapply/approvalPass.json',
  applyTktRefund: 'app/bctkt/btktapply/apply.json',
  applyTktSave: 'app/bctkt/btktapply/applySave.json',
  applyTktCancel: 'app/bctkt/btktapply/applyCancel.json',
  bckApprovalBack: 'app/bctkt/btktapply/back.json',
  batchRefundApprovalPass: 'app/bctkt/btktapply/batchApprovalPass.json',
  batchRefundApprovalReject: 'app/bctkt/btktapply/batchApprovalReject.json',
  queryBCConfig: 'app/bctkt/config/queryBCConfig.json',
  queryBctktChangeFee: 'app/bctkt/config/queryConfig.json',
  queryChgApplyDetail: 'app/bctkt/chgFlight/queryChgApplyDetail.json',
  cancleChgApply: 'app/bctkt/chgFlight/cancleChgApply.json',
  submitB2GChgApply: 'app/bctkt/chgFlight/submitB2GChgApply.json',
  submitChgApply: 'app/bctkt/chgFlight/submitChgApply.json',
  supAmountForSubmitFlightChgApply: 'app/bctkt/chgFlight/supAmountForSubmitFlightChgApply.json',
  queryReShopFlight: 'app/bctkt/chgFlight/queryReShopFlight.json',
  tktPostUpgradeCheck: 'app/bctkt/chgFlight/tktPostUpgradeCheck.json',
  autoReIssueBSPTicketForNormalUser: 'app/bctkt/chgFlight/autoReIssueBSPTicketForNormalUser.json',

  // problemFeedBack
  saveProblem: 'app/problemFeedBack/saveProblem.json',
  queryProblemById: 'app/problemFeedBack/queryProblemById.json',
  queryReplyByProblemId: 'app/problemFeedBack/queryReplyByProblemId.json',
  addAttachment: 'app/problemFeedBack/addAttachment.json',
  queryProblemPage: 'app/problemFeedBack/queryProblemPage.json',

  // purchaseAccount
  queryAccounts: 'app/purchaseAccount/queryBuild.json',
  accountDeleteBuild: 'app/purchaseAccount/deleteBuild.json',
  accountUpdateBuild: 'app/purchaseAccount/updateBuild.json',
  accountBuild: 'app/purchaseAccount/build.json',
  verifyReceiptCode: 'app/purchaseAccount/verifyReceiptCode.json',

  // privateBooking
  updatePrivateBooking: 'app/privateBooking/updateType.json',
  validateOnlinePayment: 'app/privateBooking/validateOnlinePayment.json',

  // train
  queryTickets: 'app/train/yeetrain/queryTickets.json',
  queryTransferTickets: 'app/train/yeetrain/queryTransferTickets.json',
  passingStations: 'app/train/yeetrain/passingStations.json',
  queryTrainServiceFee: 'app/train/yeetrain/queryServiceFee.json',
  queryTrainAgentFee: 'app/train/yeetrain/queryAgentServiceFee.json',
  queryTrainTktsServiceFee: 'app/train/yeetrain/queryTrainTktsServiceFee.json',
  queryChangeTickets: 'app/train/yeetrain/querySameTickets.json',
  queryTransferPrice: 'app/train/yeetrain/queryTransferPrice.json',
  cancelRequirement: 'app/train/refund/cancelRequirement.json',
  trainRefundTicket: 'app/train/refund/refundTicket.json',
  trainRefundList: 'app/train/bctkt/queryBCTktList.json',
  trainApplyDetail: 'app/train/bctkt/queryBCTktDetail.json',
  queryBCApplyInfo: 'app/train/bctkt/queryBCApplyInfo.json',
  queryTrainBcPayAmount: 'app/train/bctkt/queryTrainBcPayAmount.json',
  queryTrainBcRepayAmount: 'app/train/bctkt/queryTrainBcRepayAmount.json',
  queryTrainChangeDetails: 'app/train/change/queryTrainChangeDetails.json',
  cancelChange: 'app/train/change/cancelChange.json',
  submitConfirmChg: 'app/train/change/submitConfirmChg.json',
  trainSubmitChgApply: 'app/train/change/submitChgApply.json',
  supAmountForSubmitTrainChgApply: 'app/train/change/supAmountForSubmitTrainChgApply.json',

  // journeyToken
  queryCorpPrefWhenMsgApv: 'app/journeyToken/queryCorpPrefConfigWithField.json',
  queryJourDetailWithApvHisByNoSms: 'app/journeyToken/queryJourDetailWithApvHisByNo.json',
  queryApverListSms: 'app/journeyToken/queryApverList.json',
  queryApvRuleByIdSms: 'app/journeyToken/queryApvRuleById.json',

  // approvalToken
  approvalPassSms: 'app/approvalToken/approvalPass.json',
  approvalRejectSms: 'app/approvalToken/approvalReject.json',

  // bcOperHistory
  queryAllOperDetailByTktId: 'app/bcOperHistory/bcOperHistory/queryAllOperDetailByTktId.json',

  // nonair
  carItemDel: 'app/nonair/car/order/delete.json',
  updateOrderCarStatus: 'app/nonair/car/order/updateCarOrderStatus.json',
  createCarItem: 'app/nonair/car/order/createCarOrder.json',
  queryCarFilght: 'app/nonair/car/search/queryCarFilght.json',
  queryCarCityCodes: 'app/nonair/car/search/queryCarCityCodes.json',
  queryCarPriceList: 'app/nonair/car/search/queryCar.json',
  queryCoachStation: 'app/nonair/coach/data/queryCoachStation.json',

  // coach
  queryCoachSchedule: 'app/coach/queryCoachSchedule.json',
  queryCoachScheduleDetail: 'app/coach/queryCoachScheduleDetail.json',
  createCoachItem: 'app/coach/createCoachItem.json',
  coachOrderCancel: 'app/coach/coachOrderCancel.json',

  // hotel
  queryRateLimit: 'app/hotel/hotelcity/queryRateLimit.json',
  queryCityLimit: 'app/hotel/hotelcity/queryCityLimit.json',
  queryAreaList: 'app/hotel/landmark/queryAreaList.json',
  queryLandMarkList: 'app/hotel/landmark/queryLandMarkList.json',
  queryHotLandMark: 'app/hotel/landmark/queryHotLandMark.json',
  queryEnterpriseHotel: 'app/hotel/enterprise/hotels.json',
  queryEnterpriseHotelDetail: 'app/hotel/enterprise/hotelDetail.json',
  getSingleHotel: 'app/hotel/singlehotel/getSingleHotel.json',

  // multihotel
  searchHotelByKeyword: 'app/multihotel/search/searchHotelByKeyword.json',
  searchMultiHotel: 'app/multihotel/search/searchMultiHotel.json',

  // marlund
  marlundQueryApprovalFormList: 'app/marlund/approval/queryApprovalFormList.json',
  marlundQueryDetailByApprovalFormNo: 'app/marlund/approval/queryDetailByApprovalFormNo.json',
  marlundRebookTips: 'app/marlund/approval/timeCheck.json',

  // pay
  payHistoryQuery: 'app/pay/alipay/payhistory/payhistoryQuery.json',
  alipayCacheQuery: 'app/pay/alipay/directPay/ugentApvCacheQuery.json',
  directAliPay: 'app/pay/alipay/directPay/directH5PayUrl.json',
  directAliPayForApp: 'app/pay/alipay/directPay/directPayUrl.json',
  marlundDirectFlightPayUrl: 'app/pay/alipay/directPay/marlundFlightDirectPayUrl.json',
  marlundDirectTrainPayUrl: 'app/pay/alipay/directPay/marlundTrainDirectPayUrl.json',
  directVPay: 'app/pay/vpay/directVPay/directVPayUrl.json',
  directPlatform: 'app/pay/platform/directPayForHtml/directPlatformPayUrl.json',
  checkBeforePay: 'app/pay/beforePay/checkBeforePay.json',
  trainPay: 'app/pay/alipay/repay/repayTrainChange.json',
  trainRefundPay: 'app/pay/alipay/repay/repayTrainRefund.json',

  // event
  queryEventForUi: 'app/event/queryEventForUi.json',

  // quillmar
  getCkiUrl: '/app/quillmar/getCkiUrl.json',
  getFlightStatusUrl: '/app/quillmar/getFlightStatusUrl.json',

  // quill
  getFlightQuillUrl: '/app/quill/getQuillUrl.json',

  // myschedule
  getOpenTktAirItem: '/app/myschedule/queryOpenTktAirItem.json',

  // amap
  gauderCar: 'app/amap/car/getToken.json',
  gauderCarRegistSign: 'app/amap/car/validateBeforeGetToken.json',

  // basicManage
  queryAdvertisementList: 'app/basicManage/advertisement/queryAdvertisementList.json',

  // weimob
  WMgetAppTicket: 'app/weimob/getAppTicket.json',

  // xinfutong
  XFTgetAppTicket: 'app/xinfutong/getMallUrl.json',

  // gp
  queryCardBinList: 'app/gp/queryCardBinList.json',
} as const

export type OperationName = keyof typeof serviceUrls
