/**
 * Maps the index.vue of each direct subfolder to a function that imports it on demand.
 */
export default import.meta.glob('./*/index.vue')
