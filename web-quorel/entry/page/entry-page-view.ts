import { atom, useAtom } from "jotai"

/** Where the episodes on an anime's page come from. The tabs of one plugin are one view together. */
export type AnimeEntryPageView = "library" | "torrentstream" | "debridstream" | "onlinestream" | `episodeTab:${string}`

/** Chosen anew for each anime, and "library" while no page of an anime is open. */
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
