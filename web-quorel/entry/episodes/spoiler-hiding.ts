import { atom, useAtomValue, useSetAtom } from "jotai"
import { useMemo } from "react"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { ThemeSettings } from "@/core/records/theme-settings"
import { atomPerMedia } from "@/core/state/atom-per-media"
import { storedAtom } from "@/core/state/stored-atom"

/** "blur" blurs images and titles that contain spoilers. "replace" shows a spoiler-free image and title instead. */
export type SpoilerMode = "blur" | "replace"

export interface SpoilerState {
    isSpoiler: boolean
    blurImage: boolean
    replaceImage: boolean
    blurTitle: boolean
    replaceTitle: boolean
    blurDescription: boolean
    hideFileName: boolean
}

export interface EpisodeSpoilerOptions {
    mediaId?: number | null
    episodeNumber?: number | null
    /** Progress from the user's list entry. */
    watchedProgress?: number | null
    spoilerMode?: SpoilerMode
    /** Whether the episode is a spoiler. Overrides the automatic decision. */
    spoilerActive?: boolean
}

/** Media for which the user has chosen to see spoilers. */
export const unhiddenSpoilerMediaAtom = storedAtom<{ [mediaId: string]: true }>("tov-anime-spoilers-unhidden-media", {})

const spoilersUnhiddenAtom = atomPerMedia((get, mediaId) => get(unhiddenSpoilerMediaAtom)[mediaId] === true)
const neverUnhiddenAtom = atom(false)

const spoilersForMediaAtom = atom(null, (get, set, mediaId: number, hidden: boolean) => {
    const { [mediaId]: unhidden = false, ...others } = get(unhiddenSpoilerMediaAtom)
    if (unhidden === !hidden) return
    set(unhiddenSpoilerMediaAtom, hidden ? others : { ...others, [mediaId]: true })
})

export function useSpoilersUnhidden(mediaId: number | null | undefined): boolean {
    return useAtomValue(isMediaId(mediaId) ? spoilersUnhiddenAtom(mediaId) : neverUnhiddenAtom)
}

export function useSetSpoilersForMedia() {
    const setSpoilers = useSetAtom(spoilersForMediaAtom)
    return useMemo(
        () => ({
            setSpoilersForMedia: (mediaId: number | null | undefined, hidden: boolean) => {
                if (isMediaId(mediaId)) setSpoilers(mediaId, hidden)
            },
        }),
        [setSpoilers],
    )
}

function isMediaId(mediaId: number | null | undefined): mediaId is number {
    return typeof mediaId === "number" && mediaId > 0
}

export function useEpisodeSpoilerState(
    {
        hideAnimeSpoilers,
        hideAnimeSpoilerThumbnails,
        hideAnimeSpoilerTitles,
        hideAnimeSpoilerDescriptions,
        hideAnimeSpoilerSkipNextEpisode,
    }: ThemeSettings,
    { mediaId, episodeNumber, watchedProgress, spoilerMode = "blur", spoilerActive }: EpisodeSpoilerOptions,
): SpoilerState {
    const isUnhidden = useSpoilersUnhidden(mediaId)

    return useMemo(() => {
        const lastShownEpisode = (watchedProgress ?? 0) + (hideAnimeSpoilerSkipNextEpisode ? 1 : 0)
        const isUnwatched = hideAnimeSpoilers && !!episodeNumber && episodeNumber > lastShownEpisode
        const isSpoiler = !isUnhidden && (spoilerActive ?? isUnwatched)
        const hidesImage = isSpoiler && hideAnimeSpoilerThumbnails
        const hidesTitle = isSpoiler && hideAnimeSpoilerTitles
        return {
            isSpoiler,
            blurImage: hidesImage && spoilerMode === "blur",
            replaceImage: hidesImage && spoilerMode === "replace",
            blurTitle: hidesTitle && spoilerMode === "blur",
            replaceTitle: hidesTitle && spoilerMode === "replace",
            blurDescription: isSpoiler && hideAnimeSpoilerDescriptions,
            hideFileName: hidesTitle,
        }
    }, [
        isUnhidden,
        episodeNumber,
        watchedProgress,
        spoilerMode,
        spoilerActive,
        hideAnimeSpoilers,
        hideAnimeSpoilerThumbnails,
        hideAnimeSpoilerTitles,
        hideAnimeSpoilerDescriptions,
        hideAnimeSpoilerSkipNextEpisode,
    ])
}

/**
 * Returns the value of `spoilerActive` for missing and upcoming episodes, which count as spoilers regardless of the
 * list progress.
 */
export function hidesAnimeSpoilers({ hideAnimeSpoilers }: ThemeSettings): boolean {
    return hideAnimeSpoilers
}

export function hidesNextEpisodeSpoilers({
    hideAnimeSpoilers,
    hideAnimeSpoilerSkipNextEpisode,
}: ThemeSettings): boolean {
    return hideAnimeSpoilers && !hideAnimeSpoilerSkipNextEpisode
}

/** Returns an image of the whole series, which reveals nothing about an episode. */
export function getMediaBannerImage(media: AnimeMedia | null | undefined): string | undefined {
    const { extraLarge, large, medium } = media?.coverImage ?? {}
    return media?.bannerImage || extraLarge || large || medium || undefined
}
