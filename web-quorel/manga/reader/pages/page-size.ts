import type { PageContainer } from "@/core/records/manga"

/** In pixels. */
export interface PageSize {
    width: number
    height: number
}

/** Holds the place of a page whose own size nobody knows yet. */
export const USUAL_PAGE: PageSize = { width: 1100, height: 1600 }

export function findPageSize({ pageDimensions }: PageContainer, index: number): PageSize | undefined {
    const { width, height } = pageDimensions?.[index] ?? {}
    return width && height ? { width, height } : undefined
}
