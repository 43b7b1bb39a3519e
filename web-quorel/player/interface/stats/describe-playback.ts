import { redactSecrets } from "@/core/browser/redact-secrets"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"

export type StatsRow = readonly [label: string, value: string]

/** Returns the details of a stream that don't depend on its playback. */
export function describePlayback(playbackInfo: VideoCorePlaybackInfo): StatsRow[] {
    const { localFile, streamPath, streamUrl, media, episode, mkvMetadata } = playbackInfo
    const { mimeCodec, videoTracks, audioTracks } = mkvMetadata ?? {}
    const rows: [label: string, value: string | null | undefined][] = [
        ["File", localFile?.name],
        ["Path", streamPath && redactSecrets(streamPath)],
        ["Stream", streamUrl && redactSecrets(streamUrl.replace("{{SERVER_URL}}", ""))],
        ["Title", media?.title?.userPreferred || media?.title?.romaji],
        ["Episode", media && episode && describeEpisode(episode)],
        ["MIME Type", mimeCodec],
        ["Video Codec", videoTracks?.[0]?.codecID],
        ["Audio Codecs", audioTracks?.map(({ codecID }) => codecID).join(", ")],
    ]
    return rows.flatMap(([label, value]) => (value ? [[label, value]] : []))
}

function describeEpisode({ episodeNumber, aniDBEpisode }: NonNullable<VideoCorePlaybackInfo["episode"]>): string {
    return `Ep ${episodeNumber}${aniDBEpisode ? ` (AniDB ${aniDBEpisode})` : ""}`
}
