export { default as TrainTicketList } from './TrainTicketList.vue'
