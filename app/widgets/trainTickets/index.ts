export { default as TrainTicketList } from './TrainTicketList.vue'
export { trainWay } from './trip'
