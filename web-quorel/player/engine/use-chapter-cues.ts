import { useAtomValue } from "jotai"
import { useMemo } from "react"
import type { SkipData, VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { videoCoreDurationAtom } from "@/core/state/video-core-ui"
import { buildChapterCues, buildChaptersFromSkipData, type ChapterCue } from "../logic/chapters"
import { isKnownDuration } from "../logic/playback-time"

/**
 * Returns the file's chapters or, if the file has none, chapters derived from the times of the opening and the ending.
 */
export function useChapterCues(
    playbackInfo: VideoCorePlaybackInfo | null,
    skipData: SkipData | null | undefined,
): ChapterCue[] {
    const duration = useAtomValue(videoCoreDurationAtom)
    const chapters = playbackInfo?.mkvMetadata?.chapters
    const format = playbackInfo?.media?.format

    return useMemo(() => {
        if (!isKnownDuration(duration)) return []
        if (chapters?.length) return buildChapterCues(chapters, duration)
        return buildChapterCues(buildChaptersFromSkipData(skipData, duration, format), duration)
    }, [chapters, skipData, duration, format])
}
