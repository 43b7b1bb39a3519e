/** Reads a subtitle file as UTF-8, or as UTF-16 if it starts with a UTF-16 byte order mark. */
export async function readSubtitleText(file: Blob | Response): Promise<string> {
    const bytes = await file.arrayBuffer()
    const mark = bytes.byteLength < 2 ? 0 : new DataView(bytes).getUint16(0)
    const encoding = { 65534: "utf-16le", 65279: "utf-16be" }[mark] ?? "utf-8"
    return new TextDecoder(encoding).decode(bytes)
}
