import { type Call, FileReply } from "../operation"
import { sampleLibrary } from "../server-state"
import { skipTimesOf } from "../video/chapters"

/** Simulates the public service that provides the times of openings and endings. */
export const skipTimesOperations = {
    GetSkipTimes({ state, params }: Call<"malId" | "episode">) {
        const { anime } = state.get(sampleLibrary)
        const media = anime.find((each) => each.media.idMal === Number(params.malId))?.media
        if (!media || media.format === "MOVIE") return json({ found: false, results: [] })
        const episodeLength = media.duration * 60
        const results = Object.entries(skipTimesOf(episodeLength)).map(([skipType, { start, end }]) => ({
            interval: { startTime: start, endTime: end },
            skipType,
            skipId: `${media.id}-${params.episode}-${skipType}`,
            episodeLength,
        }))
        return json({ found: true, results })
    },
}

const json = (content: unknown) => new FileReply(JSON.stringify(content), "application/json")
