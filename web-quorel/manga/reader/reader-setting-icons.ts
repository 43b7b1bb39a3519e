import {
    ArrowLeft,
    ArrowRight,
    BookOpen,
    GalleryVertical,
    Image,
    type LucideIcon,
    Minus,
    MoveHorizontal,
    RectangleVertical,
    Scan,
    StretchHorizontal,
    UnfoldVertical,
} from "lucide-react"
import type { MangaPageFit, MangaPageStretch, MangaReadingDirection, MangaReadingMode } from "./reader-settings"

export const READING_MODE_ICONS: { [Mode in MangaReadingMode]: LucideIcon } = {
    "long-strip": GalleryVertical,
    paged: RectangleVertical,
    "double-page": BookOpen,
}

export const READING_DIRECTION_ICONS: { [Direction in MangaReadingDirection]: LucideIcon } = {
    ltr: ArrowRight,
    rtl: ArrowLeft,
}

export const PAGE_FIT_ICONS: { [Fit in MangaPageFit]: LucideIcon } = {
    contain: Scan,
    larger: UnfoldVertical,
    cover: MoveHorizontal,
    "true-size": Image,
}

export const PAGE_STRETCH_ICONS: { [Stretch in MangaPageStretch]: LucideIcon } = {
    none: Minus,
    stretch: StretchHorizontal,
}
