/**
 * Weight given to fallback fonts. libass would prefer fonts of normal weight to the default font, whose weight is
 * medium, and would draw fonts lighter than this in bold.
 */
const WEIGHT = 250

/**
 * Changes the family name and the weight of a TrueType font. libass looks for characters that a script's font lacks
 * only in the default font's family, so fallback fonts must have the name of this family.
 */
export function setFontFamily(file: ArrayBuffer, family: string): Uint8Array<ArrayBuffer> {
    const font = new DataView(file)
    font.setUint16(findTable(font, "OS/2") + 4, WEIGHT)

    const letters = Array.from(family, (letter) => letter.charCodeAt(0))
    const header = [0, 1, 18]
    const englishFamilyForWindows = [3, 1, 0x409, 1, letters.length * 2, 0]
    const names = findTable(font, "name")
    for (const [index, value] of [...header, ...englishFamilyForWindows, ...letters].entries()) {
        font.setUint16(names + index * 2, value)
    }
    return new Uint8Array(file)
}

/**
 * Returns the offset of a font table. The list of tables starts at byte 12 and has 16 bytes per table: name, checksum,
 * offset and length.
 */
function findTable(font: DataView, name: string): number {
    const nameAt = (entry: number) => new TextDecoder().decode(new Uint8Array(font.buffer, entry, 4))
    let entry = 12
    while (nameAt(entry) !== name) entry += 16
    return font.getUint32(entry + 8)
}
