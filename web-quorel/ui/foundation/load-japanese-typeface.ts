/**
 * Loads the Japanese font. It's split into more than 100 files, and their `@font-face` rules alone are as large as the
 * styles of the first page. Call this after the first render; until then, a system font shows Japanese text.
 */
export async function loadJapaneseTypeface(): Promise<void> {
    await import("@fontsource-variable/noto-sans-jp/wght.css")
}
