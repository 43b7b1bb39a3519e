import type { OnlineStreamEpisode } from "@/core/records/onlinestream"

export type NumberedOnlineEpisode = OnlineStreamEpisode & { number: number }

/** How many the user has watched after it. An anime may begin with an episode 0 that counts. */
export const getProgressNumber = ({ number, metadata }: NumberedOnlineEpisode) => metadata?.progressNumber ?? number
