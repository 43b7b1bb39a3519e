import { atom, useAtom } from "jotai"

/** Each view of an anime's page lists the episodes from one source. All tabs of a plugin share one view. */
export type AnimeEntryPageView = "library" | "torrentstream" | "debridstream" | "onlinestream" | `episodeTab:${string}`

/** The view that the open anime page shows. Reset to "library" when the page closes. */
export const animeEntryPageViewAtom = atom<AnimeEntryPageView>("library")

export function useEntryPageView() {
    const [currentView, setView] = useAtom(animeEntryPageViewAtom)
    return {
        currentView,
        setView,
        isLibraryView: currentView === "library",
        isTorrentStreamingView: currentView === "torrentstream",
        isDebridStreamingView: currentView === "debridstream",
        isOnlineStreamingView: currentView === "onlinestream",
    }
}
