/**
 * Loads a part of the application that every page counts on. While the network fails it tries again, each time after twice
 * the pause.
 */
export async function keepTrying<Part>(load: () => Promise<Part>, pause = 1000): Promise<Part> {
  try {
    return await load()
  } catch {
    await new Promise((resolve) => setTimeout(resolve, pause))
    return keepTrying(load, pause * 2)
  }
}
