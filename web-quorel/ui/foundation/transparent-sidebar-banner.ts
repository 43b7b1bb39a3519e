import { cn } from "@/ui/foundation/class-names"

/** Extends a page's banner under the sidebar, which is 5rem wide. */
export const TRANSPARENT_SIDEBAR_BANNER_CLASS = cn("lg:-ml-20 lg:w-[calc(100%+5rem)]")
