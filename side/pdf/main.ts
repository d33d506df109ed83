import { getDocument, type PDFDocumentProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'
// A page opened as a file may start no worker. This module puts itself on `globalThis.pdfjsWorker` in place of one.
import 'pdfjs-dist/legacy/build/pdf.worker.mjs'
import { settings } from '../settings'
import './viewer.css'

const scale = 2

async function drawPage(pdf: PDFDocumentProxy, pageNumber: number) {
  // The surface takes its place before the page arrives, so that the order holds.
  const canvas = Object.assign(document.createElement('canvas'), { width: 0, height: 0 })
  canvas.setAttribute('role', 'img')
  canvas.setAttribute('aria-label', `第${pageNumber}页`)
  document.querySelector('main')!.append(canvas)

  const page = await pdf.getPage(pageNumber)
  const viewport = page.getViewport({ scale })
  canvas.width = viewport.width
  canvas.height = viewport.height
  await page.render({ canvas, viewport }).promise
}

async function showDocument(url: string) {
  const pdf = await getDocument({
    url,
    isEvalSupported: false,
    useWorkerFetch: false,
    cMapUrl: settings.characterMaps,
    cMapPacked: true,
    standardFontDataUrl: 'standard_fonts/',
    // Decoders for the pictures of scanned documents.
    wasmUrl: 'wasm/',
  }).promise
  await Promise.all(Array.from({ length: pdf.numPages }, (_, index) => drawPage(pdf, index + 1)))
}

// The whole query is the address, with any "?", "&" and "%" of its own. A failure leaves the page empty.
showDocument(location.search.slice(1)).catch(console.warn)
