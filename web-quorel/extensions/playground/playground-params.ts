import { storedAtom } from "@/core/state/stored-atom"

/** Values of the playground's input fields by extension type and method, stored on this device. */
export const extensionPlaygroundParamsAtom = storedAtom("tov-extension-playground-params", {
    animeTorrentProvider: {
        mediaId: 0,
        search: { query: "" },
        smartSearch: { query: "", batch: false, episodeNumber: 0, resolution: "", bestReleases: false },
        getTorrentInfoHash: { torrent: "" },
        getTorrentMagnetLink: { torrent: "" },
    },
    mangaProvider: {
        mediaId: 0,
        findChapters: { id: "" },
        findChapterPages: { id: "" },
    },
    onlineStreamingProvider: {
        mediaId: 0,
        search: { dub: false },
        findEpisodes: { id: "" },
        findEpisodeServer: { episode: "", server: "" },
    },
})

export const extensionPlaygroundCodeAtom = storedAtom("tov-extension-playground-code", "")
