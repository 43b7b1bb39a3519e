/**
 * Loads the Japanese font. It's split into more than 100 files, whose `@font-face` rules alone are about 100 KB. Call
 * this after the first render; until then, a system font shows Japanese text.
 */
export async function loadJapaneseTypeface(): Promise<void> {
    await import("@fontsource-variable/noto-sans-jp/wght.css")
}
