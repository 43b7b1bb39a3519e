/** Whether the list progress includes an episode. False for specials, because they have no progress number. */
export const isEpisodeWatched = (progressNumber: number | null | undefined, progress: number): boolean =>
    progressNumber != null && progressNumber > 0 && progressNumber <= progress
