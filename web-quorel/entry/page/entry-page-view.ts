import { atom, useAtom } from "jotai"

/** Where the episodes on an anime's page come from. All tabs of a plugin share one view. */
export type AnimeEntryPageView = "library" | "torrentstream" | "debridstream" | "onlinestream" | `episodeTab:${string}`

/** Chosen for each anime when its page opens. "library" while no anime's page is open. */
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
