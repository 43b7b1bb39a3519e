/**
 * Weight given to fallback fonts. At the normal weight of 400, libass would prefer them to the default font, whose
 * weight is 500. Below 250, it would draw them in bold.
 */
const WEIGHT = 250

/**
 * Changes the family name and the weight of a TrueType font. Fallback fonts need the family name of the default font,
 * because libass doesn't look for missing characters in other families.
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
