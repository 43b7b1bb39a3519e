/*
 * Checks which texts and picture of an episode reach the system's media controls, including the
 * fallbacks when parts are absent.
 */
import { expect, test } from "vitest"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { describePlayback } from "./media-session-manager"

const cover = { large: "large.jpg", medium: "medium.jpg" }

// The rows show that backticks become apostrophes, that an episode's own image wins over the
// cover, that the large cover wins over the medium one, and that a local asset placeholder is
// resolved to an address. Without an episode, default texts and no picture remain.
test.each([
    [
        { displayTitle: "Episode 1", baseAnime: { title: { romaji: "Kaze`s Uta" }, coverImage: cover } },
        ["Episode 1", "Kaze's Uta", "large.jpg"],
    ],
    [
        { displayTitle: "The Sea`s End", episodeMetadata: { image: "scene.jpg" }, baseAnime: { coverImage: cover } },
        ["The Sea's End", "Video Player", "scene.jpg"],
    ],
    [
        { baseAnime: { coverImage: { large: "{{LOCAL_ASSETS}}/21.jpg" } } },
        ["Tovarin", "Video Player", "http://127.0.0.1:43211/offline-assets/21.jpg"],
    ],
    [undefined, ["Tovarin", "Video Player", undefined]],
])("for the episode %j, shows %j in the system's media controls", (episode, shown) => {
    const playbackInfo = { id: "1", playbackType: "localfile", streamType: "native", streamUrl: "" }
    const { title, artist, artwork } = describePlayback({ ...playbackInfo, episode: episode as AnimeEntryEpisode })
    expect([title, artist, artwork?.[0]?.src]).toEqual(shown)
})
