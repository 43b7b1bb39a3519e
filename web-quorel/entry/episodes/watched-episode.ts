/** Whether the list progress includes an episode. False for specials, because their progress number is 0. */
export const isEpisodeWatched = (progressNumber: number | null | undefined, progress: number): boolean =>
    progressNumber != null && progressNumber > 0 && progressNumber <= progress
