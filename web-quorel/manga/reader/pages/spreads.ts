import type { PageContainer } from "@/core/records/manga"
import type { MangaReadingMode } from "../reader-settings"
import type { MangaPaginationMap } from "../reader-view-state"

/** In pixels. A page that exceeds the most common page width by more than this is treated as a double-page image. */
const WIDE_PAGE_MARGIN = 50
const WIDE_PAGE_WIDTH = 2000

interface SpreadSettings {
    mode: MangaReadingMode
    /** Number of single pages before the first pair. */
    offset: number
}

/** Returns which pages are shown together. */
export function arrangeSpreads(
    { pages, pageDimensions }: PageContainer,
    { mode, offset }: SpreadSettings,
): MangaPaginationMap {
    const count = pages?.length ?? 0
    const widths = Object.values(pageDimensions ?? {}).map((size) => size.width ?? 0)
    const isPaired = mode === "double-page" && widths.length > 0
    const widest = findWidestSingle(widths)
    const standsAlone = (page: number) =>
        !isPaired || page < offset || page >= count || (pageDimensions?.[page]?.width ?? 0) > widest

    const spreads: number[][] = []
    for (let page = 0; page < count; page += spreads.at(-1)?.length ?? 1) {
        spreads.push(standsAlone(page) || standsAlone(page + 1) ? [page] : [page, page + 1])
    }
    return { ...spreads }
}

function findWidestSingle(widths: number[]): number {
    const counts = new Map<number, number>()
    for (const width of widths) counts.set(width, (counts.get(width) ?? 0) + 1)
    const [common = 0] = [...counts].toSorted(([, one], [, other]) => other - one)[0] ?? []
    return common > 0 ? common + WIDE_PAGE_MARGIN : WIDE_PAGE_WIDTH
}
