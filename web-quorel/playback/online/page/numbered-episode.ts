import type { OnlineStreamEpisode } from "@/core/records/onlinestream"

export type NumberedOnlineEpisode = OnlineStreamEpisode & { number: number }

/**
 * Returns the progress that the user's list shows once this episode is watched. It can differ from the episode's
 * number, for example if the anime starts with episode 0.
 */
export const getProgressNumber = ({ number, metadata }: NumberedOnlineEpisode) => metadata?.progressNumber ?? number
