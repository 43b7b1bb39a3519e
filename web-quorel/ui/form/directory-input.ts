import { useState } from "react"
import { useDirectorySelector } from "@/core/api/directory-selector"
import { pathUtils } from "@/core/browser/file-paths"
import { useDebounce } from "@/ui/foundation/use-debounce"

const TYPING_PAUSE = 300

/** Converts typed text to a path with forward slashes and without redundant segments such as "." and "..". */
export function cleanPath(text?: string | null): string {
    const path = pathUtils.normalizeSafe((text ?? "").replace(/[<>"]/g, "").trim())
    return path === "." ? "" : path
}

export interface DirectoryEntryOptions {
    value?: string
    defaultValue?: string
    /** Also called while the user types. */
    onSelect?: (path: string) => void
}

/** Manages the text of a directory field and looks up its path on the server. */
export function useDirectoryInput({ value, defaultValue, onSelect }: DirectoryEntryOptions) {
    const [held, setHeld] = useState(() => ({ value, ...asChosen(value ?? defaultValue) }))
    // If the caller passes back the reported path, keep the text as typed. Otherwise users couldn't type
    // "/home/.config", because "/home/." would immediately become "/home".
    const isOwn = held.value === value || cleanPath(held.text) === cleanPath(value)
    const { text, chosenPath } = isOwn ? held : asChosen(value)
    if (held.value !== value) setHeld({ value, text, chosenPath })

    const path = cleanPath(text)
    const typedPath = useDebounce(path, TYPING_PAUSE)
    const soughtPath = path === chosenPath ? path : typedPath
    const { data, isFetching, isPlaceholderData } = useDirectorySelector({ input: soughtPath })
    const listing = soughtPath ? data : undefined
    const answer = isPlaceholderData ? undefined : listing

    function change(next: ReturnType<typeof asChosen>) {
        setHeld({ value, ...next })
        const nextPath = cleanPath(next.text)
        if (nextPath !== path) onSelect?.(nextPath)
    }
    const take = (next?: string | null) => change(asChosen(next))

    return {
        text,
        /**
         * The server's response for the path. Until the next lookup has finished, this is the response for the previous
         * path.
         */
        listing,
        exists: Boolean(answer?.exists),
        isLoading: isFetching && !answer,
        write: (next: string) => change({ text: next, chosenPath }),
        take,
        /** Replaces the typed text with the cleaned path. */
        tidy: () => take(text),
    }
}

/** Returns the state for a complete path. It's looked up immediately, unlike a path that the user is still typing. */
function asChosen(text?: string | null) {
    const path = cleanPath(text)
    return { text: path, chosenPath: path }
}

export type DirectoryInput = ReturnType<typeof useDirectoryInput>
