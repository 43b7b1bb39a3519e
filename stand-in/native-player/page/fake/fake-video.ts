/** The content that a fake engine reports for every file. */
export interface FakeVideo {
    /** In seconds. */
    duration: number
    width: number
    height: number
    tracks: FakeTrack[]
    chapters: { time: number; title: string }[]
}

export interface FakeTrack {
    id: number
    type: "video" | "audio" | "sub"
    title?: string
    lang?: string
    codec?: string
    default?: boolean
    external?: boolean
    "external-filename"?: string
}

export const FAKE_VIDEO: FakeVideo = {
    duration: 1440,
    width: 1920,
    height: 1080,
    tracks: [
        { id: 1, type: "video", codec: "hevc", default: true },
        { id: 1, type: "audio", title: "Japanese", lang: "jpn", codec: "opus", default: true },
        { id: 2, type: "audio", title: "English", lang: "eng", codec: "opus" },
        { id: 1, type: "sub", title: "English", lang: "eng", codec: "ass", default: true },
        { id: 2, type: "sub", title: "Spanish", lang: "spa", codec: "ass" },
    ],
    chapters: [
        { time: 0, title: "Prologue" },
        { time: 84, title: "Opening" },
        { time: 174, title: "Part A" },
        { time: 1310, title: "Ending" },
        { time: 1400, title: "Preview" },
    ],
}
