/** Bytes reach the native side as text only. */
export const base64Of = (content: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve((reader.result as string).split(',').at(-1)!)
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(content)
  })
