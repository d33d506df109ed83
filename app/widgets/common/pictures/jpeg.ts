/** Every picture goes to the server as JPEG, whatever it was picked as. */
import { fileToDataUrl } from '@/data'

const qualityStep = 0.05
/** iOS refuses a larger canvas. */
const maxPixels = 16_777_216

async function load(file: Blob) {
  const image = new Image()
  image.src = URL.createObjectURL(file)
  try {
    await image.decode()
    return image
  } catch {
    throw new Error('图片加载失败')
  } finally {
    URL.revokeObjectURL(image.src)
  }
}

function fittingSize({ naturalWidth, naturalHeight }: HTMLImageElement, maxWidth: number) {
  const scale = Math.min(maxWidth / naturalWidth, 1)
  const [width, height] = [Math.round(naturalWidth * scale), Math.round(naturalHeight * scale)]
  const fit = Math.min(Math.sqrt(maxPixels / (width * height)), 1)
  return { width: Math.floor(width * fit), height: Math.floor(height * fit) }
}

async function draw(file: Blob, maxWidth: number) {
  const image = await load(file)
  const canvas = Object.assign(document.createElement('canvas'), fittingSize(image, maxWidth))
  const context = canvas.getContext('2d')
  if (!context) throw new Error('文件压缩失败')
  // JPEG knows no transparency: without a ground, the clear parts of a picture turn black.
  context.fillStyle = '#fff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.imageSmoothingQuality = 'high'
  context.drawImage(image, 0, 0, canvas.width, canvas.height)
  return canvas
}

async function encode(canvas: HTMLCanvasElement, quality: number) {
  const data = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', quality))
  if (!data) throw new Error('文件压缩失败')
  return data
}

/** Scales down and lowers the quality until the data fits; the lowest quality is taken whatever its size. */
export async function compressImage(file: Blob, { maxSize = 102_400, maxWidth = 1920, quality = 0.8 } = {}) {
  const canvas = await draw(file, maxWidth)
  let data = await encode(canvas, quality)
  for (let steps = Math.round(quality / qualityStep) - 1; steps > 0 && data.size > maxSize; steps--) {
    data = await encode(canvas, steps * qualityStep)
  }
  return data
}

/** The empty text when the data can't be read. */
export const base64Of = async (data: Blob) => (await fileToDataUrl(data)).split(',')[1] ?? ''

/** The picture at its own size, as far as a canvas holds it, as Base64. */
export async function photoCompress(file: Blob) {
  const data = await compressImage(file, { maxSize: Infinity, maxWidth: Infinity, quality: 0.4 })
  const content = await base64Of(data)
  if (!content) throw new Error('文件压缩失败')
  return content
}
