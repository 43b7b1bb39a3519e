import { useState } from "react"
import { useDirectorySelector } from "@/core/api/directory-selector"
import { pathUtils } from "@/core/browser/file-paths"
import { useDebouncedState } from "@/ui/foundation/use-debounce"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"

const TYPING_PAUSE = 300

/** The path that a typed text means: with forward slashes, and without segments that cancel out. */
export function cleanPath(text?: string | null): string {
    const path = pathUtils.normalizeSafe((text ?? "").replace(/[<>"]/g, "").trim())
    return path === "." ? "" : path
}

export interface DirectoryEntryOptions {
    value?: string
    defaultValue?: string
    /** Gets the path once typing pauses, and again when the server's answer for it arrives. */
    onSelect?: (path: string) => void
    shouldExist?: boolean
}

/** A text on its way to a path, and what the server knows of that path. */
export function useDirectoryEntry({ value, defaultValue, onSelect, shouldExist = false }: DirectoryEntryOptions) {
    const [given, setGiven] = useState({ value, text: cleanPath(value ?? defaultValue) })
    const typed = useDebouncedState(given.text, TYPING_PAUSE)
    if (given.value !== value) {
        // A caller that hands back what was reported leaves the text as it is: "/home/." may become "/home/.config",
        // and has perhaps done so meanwhile.
        const path = cleanPath(value)
        const isReported = [typed.value, typed.debouncedValue].some((text) => cleanPath(text) === path)
        setGiven({ value, text: isReported ? typed.value : path })
    }

    const path = cleanPath(typed.debouncedValue)
    const { data, isFetching, isPlaceholderData } = useDirectorySelector({ input: path })
    const listing = path ? data : undefined
    const answer = isPlaceholderData ? undefined : listing

    const report = useLatestCallback(() => onSelect?.(path))
    useUpdateEffect(report, [report, path, answer])

    function take(text?: string | null) {
        const next = cleanPath(text)
        typed.setValue(next)
        typed.triggerImmediate(next)
    }

    return {
        text: typed.value,
        /** Stays the last folder's while the next one is looked up. */
        listing,
        exists: Boolean(answer?.exists),
        isLoading: isFetching && !answer,
        write: typed.setValue,
        take,
        /** Reports what is typed without waiting for a pause. */
        confirm: () => typed.triggerImmediate(),
        /** The text becomes the path that it means, or nothing if that must exist and doesn't. */
        leave() {
            const isMissing = answer && !answer.exists && cleanPath(typed.value) === path
            take(shouldExist && isMissing ? "" : typed.value)
        },
        tidy: () => take(typed.value),
    }
}

export type DirectoryEntry = ReturnType<typeof useDirectoryEntry>
