import type { SelectOption } from "@/ui/fields/select-option"

/** Sorting options that anime and manga lists have in common. */
export const COLLECTION_SORTING_OPTIONS: SelectOption[] = [
    { value: "SCORE_DESC", label: "Highest score" },
    { value: "SCORE", label: "Lowest score" },
    { value: "TITLE", label: "Title" },
    { value: "TITLE_DESC", label: "Title (Z-A)" },
    { value: "AUDIENCE_SCORE_DESC", label: "Highest audience score" },
    { value: "AUDIENCE_SCORE", label: "Lowest audience score" },
    { value: "PROGRESS_DESC", label: "Highest progress" },
    { value: "PROGRESS", label: "Lowest progress" },
    { value: "START_DATE_DESC", label: "Started recently" },
    { value: "START_DATE", label: "Oldest start date" },
    { value: "END_DATE_DESC", label: "Completed recently" },
    { value: "END_DATE", label: "Oldest completion date" },
    { value: "RELEASE_DATE_DESC", label: "Released recently" },
    { value: "RELEASE_DATE", label: "Oldest release" },
    { value: "CREATED_AT_DESC", label: "Date added (newest first)" },
    { value: "UPDATED_AT_DESC", label: "Last updated" },
]

export const ANIME_COLLECTION_SORTING_OPTIONS: SelectOption[] = [
    { value: "AIRDATE_DESC", label: "Aired recently and not up-to-date" },
    { value: "AIRDATE", label: "Aired oldest and not up-to-date" },
    { value: "UNWATCHED_EPISODES_DESC", label: "Most unwatched episodes" },
    { value: "UNWATCHED_EPISODES", label: "Least unwatched episodes" },
    { value: "LAST_WATCHED_DESC", label: "Most recent watch" },
    { value: "LAST_WATCHED", label: "Least recent watch" },
    ...COLLECTION_SORTING_OPTIONS,
]

export const MANGA_COLLECTION_SORTING_OPTIONS: SelectOption[] = [
    { value: "UNREAD_CHAPTERS_DESC", label: "Most unread chapters" },
    { value: "UNREAD_CHAPTERS", label: "Least unread chapters" },
    ...COLLECTION_SORTING_OPTIONS,
]

export const CONTINUE_WATCHING_SORTING_OPTIONS: SelectOption[] = [
    { value: "AIRDATE_DESC", label: "Aired recently" },
    { value: "AIRDATE", label: "Aired oldest" },
    { value: "EPISODE_NUMBER_DESC", label: "Highest episode number" },
    { value: "EPISODE_NUMBER", label: "Lowest episode number" },
    { value: "UNWATCHED_EPISODES_DESC", label: "Most unwatched episodes" },
    { value: "UNWATCHED_EPISODES", label: "Least unwatched episodes" },
    { value: "SCORE_DESC", label: "Highest score" },
    { value: "SCORE", label: "Lowest score" },
    { value: "START_DATE_DESC", label: "Started recently" },
    { value: "START_DATE", label: "Oldest start date" },
    { value: "LAST_WATCHED_DESC", label: "Most recent watch" },
    { value: "LAST_WATCHED", label: "Least recent watch" },
    { value: "CREATED_AT_DESC", label: "Date added (newest first)" },
    { value: "UPDATED_AT_DESC", label: "Last updated" },
]
