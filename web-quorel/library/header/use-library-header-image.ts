import { useSetAtom } from "jotai"
import { type RefObject, useEffect, useRef, useState } from "react"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { getEpisodeKey } from "@/entry/episodes/episode-key"
import { useDebounce } from "@/ui/foundation/use-debounce"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { getLibraryHeaderImage, libraryHeaderEpisodeAtom, libraryHeaderImageAtom } from "./library-header-state"

const NONE: number[] = []

/** Takes the library's background image from a random visible card, if possible from a different anime than before. */
export function useLibraryHeaderImage(carousel: RefObject<HTMLElement | null>, episodes: AnimeEntryEpisode[]): void {
    const episodeKeys = episodes.map(getEpisodeKey).join("\n")
    const visible = useDebounce(useVisibleCards(carousel, episodeKeys))
    const chosenAnimeId = useRef<number>(undefined)

    const setHeaderImage = useSetAtom(libraryHeaderImageAtom)
    const setHeaderEpisode = useSetAtom(libraryHeaderEpisodeAtom)

    const showFirst = useLatestCallback(() => {
        const first = episodes[0]
        if (!first) return
        setHeaderImage((shown) => (shown.episodeImage ? shown : getLibraryHeaderImage(first.baseAnime)))
        setHeaderEpisode((shown) => shown ?? first)
    })
    const showAnother = useLatestCallback(() => {
        const episode = chooseEpisode(
            visible.flatMap((index) => episodes[index] ?? []),
            chosenAnimeId.current,
        )
        if (!episode) return
        chosenAnimeId.current = episode.baseAnime?.id ?? undefined
        setHeaderImage(getLibraryHeaderImage(episode.baseAnime))
    })

    // biome-ignore lint/correctness/useExhaustiveDependencies: must run when the episodes change
    useEffect(() => showFirst(), [episodeKeys, showFirst])
    // biome-ignore lint/correctness/useExhaustiveDependencies: must run when the visible cards change
    useEffect(() => showAnother(), [visible, episodeKeys, showAnother])
}

/** Returns the indices of the cards that are at least half visible. */
function useVisibleCards(carousel: RefObject<HTMLElement | null>, episodeKeys: string): number[] {
    const [visible, setVisible] = useState(NONE)

    // biome-ignore lint/correctness/useExhaustiveDependencies: new episodes have new cards
    useEffect(() => {
        const cards = Array.from(carousel.current?.querySelectorAll("[data-episode-card]") ?? [])
        const observer = new IntersectionObserver(
            (changes) =>
                setVisible((before) => {
                    const changed = changes.map(({ target }) => cards.indexOf(target))
                    const entered = changed.filter((_, position) => changes[position]?.isIntersecting)
                    return [...before.filter((index) => !changed.includes(index)), ...entered]
                }),
            { threshold: 0.5 },
        )
        for (const card of cards) observer.observe(card)
        return () => {
            observer.disconnect()
            setVisible(NONE)
        }
    }, [carousel, episodeKeys])

    return visible
}

export function chooseEpisode(
    visible: AnimeEntryEpisode[],
    previousAnimeId: number | undefined,
): AnimeEntryEpisode | undefined {
    const others = visible.filter(({ baseAnime }) => baseAnime?.id !== previousAnimeId)
    const candidates = others.length > 0 ? others : visible
    return candidates[Math.floor(Math.random() * candidates.length)]
}
