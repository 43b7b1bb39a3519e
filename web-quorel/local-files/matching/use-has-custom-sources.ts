import { useListCustomSourceExtensions } from "@/core/api/extensions"

/** With them, AniList is not the only place that media and their ids come from. */
export function useHasCustomSources(): boolean {
    return !!useListCustomSourceExtensions().data?.length
}
