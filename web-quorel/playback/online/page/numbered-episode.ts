import type { OnlineStreamEpisode } from "@/core/records/onlinestream"

export type NumberedOnlineEpisode = OnlineStreamEpisode & { number: number }

/**
 * Returns the list progress that the episode counts for. It differs from the episode's number if the anime starts with
 * episode 0.
 */
export const getProgressNumber = ({ number, metadata }: NumberedOnlineEpisode) => metadata?.progressNumber ?? number
