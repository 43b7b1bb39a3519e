/** By the list entry's progress. A special has no number there. */
export const isEpisodeWatched = (progressNumber: number | null | undefined, progress: number): boolean =>
    progressNumber != null && progressNumber > 0 && progressNumber <= progress
