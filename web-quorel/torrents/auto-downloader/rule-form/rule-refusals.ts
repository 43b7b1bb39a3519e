import { toast } from "@/core/browser/toast"
import type { RuleValues } from "./rule-schema"

const NO_EPISODES = "You must specify at least one episode number"

export function refuseWithoutEpisodes({ episodeType, episodeNumbers }: RuleValues): void {
    if (episodeType !== "selected" || episodeNumbers.length > 0) return
    toast.error(NO_EPISODES)
    throw new Error(NO_EPISODES)
}

export function tellOfInvalidFields(): void {
    toast.error("An error occurred, verify the fields.")
}
