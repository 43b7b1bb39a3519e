export function saveFile(data: Blob, name: string): void {
    const url = URL.createObjectURL(data)
    const link = document.createElement("a")
    link.href = url
    link.download = name
    link.hidden = true
    document.body.append(link)
    link.click()
    link.remove()
    URL.revokeObjectURL(url)
}
