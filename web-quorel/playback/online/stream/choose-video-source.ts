import type { OnlineStreamVideoSource } from "@/core/records/onlinestream"
import { normalizeOnlinestreamQuality, parseOnlinestreamQuality } from "../onlinestream-source"

const BEST_FIRST = ["1080p", "720p", "480p", "360p"]

/** Returns the videos that a server offers, without duplicates. */
export function listServerSources(
    sources: OnlineStreamVideoSource[] | null | undefined,
    server: string | null,
): OnlineStreamVideoSource[] {
    const distinct = new Map<string, OnlineStreamVideoSource>()
    for (const source of sources ?? []) {
        const key = JSON.stringify([source.url, source.quality])
        if (source.server === server && !distinct.has(key)) distinct.set(key, source)
    }
    return [...distinct.values()]
}

/** Returns the source in the quality that the user last selected, otherwise an automatic one or the best one. */
export function chooseVideoSource(
    sources: OnlineStreamVideoSource[],
    storedQuality: string | undefined,
): OnlineStreamVideoSource | undefined {
    const wanted = normalizeOnlinestreamQuality(storedQuality)
    const resolution = parseOnlinestreamQuality(storedQuality)
    const having = (isFitting: (quality: string) => boolean) => (candidates: OnlineStreamVideoSource[]) =>
        candidates.filter(({ quality }) => isFitting(normalizeOnlinestreamQuality(quality) ?? ""))
    const isAutomatic = sources.some(({ quality }) => quality === "auto")

    const [exact] = having((quality) => !!wanted && quality === wanted)(sources)
    if (exact) return exact
    const similar = resolution && sources.find(({ quality }) => parseOnlinestreamQuality(quality) === resolution)
    if (similar) return similar
    if (isAutomatic) return having((quality) => quality === "auto" || quality.includes("default"))(sources)[0]

    const best = BEST_FIRST.map((each) => having((quality) => quality.includes(each))(sources)).find(
        (found) => found.length > 0,
    )
    const candidates = best ?? sources
    return having((quality) => quality.includes("default"))(candidates)[0] ?? candidates[0]
}
