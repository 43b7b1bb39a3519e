import { useState } from "react"
import { useDirectorySelector } from "@/core/api/directory-selector"
import { pathUtils } from "@/core/browser/file-paths"
import { useDebounce } from "@/ui/foundation/use-debounce"

const TYPING_PAUSE = 300

/** The path that a typed text means: with forward slashes, and without segments that cancel out. */
export function cleanPath(text?: string | null): string {
    const path = pathUtils.normalizeSafe((text ?? "").replace(/[<>"]/g, "").trim())
    return path === "." ? "" : path
}

export interface DirectoryEntryOptions {
    value?: string
    defaultValue?: string
    /** Gets the path whenever the user changes it. */
    onSelect?: (path: string) => void
}

/** A text on its way to a path, and what the server knows of that path. */
export function useDirectoryEntry({ value, defaultValue, onSelect }: DirectoryEntryOptions) {
    const [held, setHeld] = useState(() => ({ value, ...asChosen(value ?? defaultValue) }))
    // A caller that hands back what was reported leaves the text as it is: "/home/." may become "/home/.config".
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
        /** Stays the last folder's while the next one is looked up. */
        listing,
        exists: Boolean(answer?.exists),
        isLoading: isFetching && !answer,
        write: (next: string) => change({ text: next, chosenPath }),
        take,
        /** The text becomes the path that it means. */
        tidy: () => take(text),
    }
}

/** A path that nobody is typing: it is looked up at once. */
function asChosen(text?: string | null) {
    const path = cleanPath(text)
    return { text: path, chosenPath: path }
}

export type DirectoryEntry = ReturnType<typeof useDirectoryEntry>
