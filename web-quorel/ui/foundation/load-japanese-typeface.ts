/**
 * The typeface comes in more than a hundred pieces, whose rules alone weigh as much as the first page's styles. Call it
 * after the first frame: until then Japanese text stands in the system's own typeface.
 */
export async function loadJapaneseTypeface(): Promise<void> {
    await import("@fontsource-variable/noto-sans-jp/wght.css")
}
