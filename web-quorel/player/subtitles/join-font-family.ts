/** Lighter fonts are emboldened by libass, and one of normal weight would come before the default font, a medium one. */
const WEIGHT = 250

/**
 * Gives a TrueType font another family: libass looks for missing characters in the default one alone. Of its fonts it
 * takes the one that comes closest to the wanted weight and has the character.
 */
export function joinFontFamily(file: ArrayBuffer, family: string): Uint8Array<ArrayBuffer> {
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

/** Tables are listed after 12 bytes, 16 for each: name, checksum, place, length. */
function findTable(font: DataView, name: string): number {
    const nameAt = (entry: number) => new TextDecoder().decode(new Uint8Array(font.buffer, entry, 4))
    let entry = 12
    while (nameAt(entry) !== name) entry += 16
    return font.getUint32(entry + 8)
}
