import type { PageContainer } from "@/core/records/manga"

/** In pixels. */
export interface PageSize {
    width: number
    height: number
}

/** Placeholder size for a page whose size isn't known yet. */
export const USUAL_PAGE: PageSize = { width: 1100, height: 1600 }

export function findPageSize({ pageDimensions }: PageContainer, index: number): PageSize | undefined {
    const { width, height } = pageDimensions?.[index] ?? {}
    return width && height ? { width, height } : undefined
}
