import { subject, type World } from './world'

/** The pictures that the pages have uploaded: Base64 by path. */
export const storedFiles = subject(() => new Map<string, string>())

/** Gives the path under which the picture is served again. */
export function storeFile(world: World, fileName: string, base64: string) {
  const path = `uploads/${world.nextNumber()}/${fileName}`
  storedFiles(world).set(path, base64)
  return path
}
