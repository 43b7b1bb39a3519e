import { useListCustomSourceExtensions } from "@/core/api/extensions"

/** Whether media and their IDs can come from sources other than AniList. */
export function useHasCustomSources(): boolean {
    return !!useListCustomSourceExtensions().data?.length
}
