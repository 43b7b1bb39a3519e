import { atom, useAtomValue, useSetAtom } from "jotai"
import type { ReactNode, RefObject } from "react"
import { useMemo } from "react"

export interface ParsedCommand {
    /** The input begins with "/". */
    isCommand: boolean
    /** The first word without its first character. */
    command: string
    args: string[]
}

/** The command palette as its rows see it. */
export interface TovCommandContextValue {
    input: string
    setInput: (input: string) => void
    resetInput: () => void
    close: () => void
    /** Runs the action, then empties the input. The palette stays open. */
    select: (action?: () => void) => void
    command: ParsedCommand
    /** Returns what cancels the pending scroll. */
    scrollToTop: () => () => void
    commandListRef: RefObject<HTMLDivElement | null>
    router: { pathname: string }
}

type InputMatch = "includes" | "startsWith"

type Situation = { ctx: TovCommandContextValue }

export interface TovCommandItem<Data = unknown> {
    /** Unique within its group. */
    id: string
    /** What the input is compared with. */
    value: string
    /** "Custom" when absent. */
    heading?: string
    /** Highest first within the heading; 0 when absent. */
    priority?: number
    render: () => ReactNode
    onSelect: (situation: Situation) => void
    /** The row is left out when this returns false. */
    shouldShow?: (situation: Situation) => boolean
    /** How `value` must match the input, if at all. */
    showBasedOnInput?: InputMatch
    /** What the row is about, for the group's `filter`. */
    data?: Data
}

/** The rows that one screen adds to the command palette. */
export interface TovCommandInjectable<Data = unknown> {
    items: TovCommandItem<Data>[]
    /** Highest first; 0 when absent. */
    priority?: number
    /** Without it, the group hides while the input begins with "/". */
    isCommand?: boolean
    /** The group is left out when this returns false. */
    shouldShow?: (situation: Situation) => boolean
    filter?(candidate: { item: TovCommandItem<Data>; input: string }): boolean
    /** For every row, on top of the row's own. */
    showBasedOnInput?: InputMatch
}

/** The groups by key, in the palette's order. */
export const tovCommandInjectablesAtom = atom<ReadonlyMap<string, TovCommandInjectable>>(new Map())

/** A screen injects its rows while it is mounted, anew whenever they change, and removes them in between. */
export function useTovCommandInjectables() {
    const setGroups = useSetAtom(tovCommandInjectablesAtom)
    return useMemo(
        () => ({
            inject: <Data>(key: string, group: TovCommandInjectable<Data>) =>
                setGroups((groups) => addGroup(groups, key, group)),
            remove: (key: string) => setGroups((groups) => removeGroup(groups, key)),
        }),
        [setGroups],
    )
}

export function useTovCommandInjectedGroups() {
    return useAtomValue(tovCommandInjectablesAtom)
}

type Groups = ReadonlyMap<string, TovCommandInjectable>

/** A group that is there already keeps its place among those of the same priority. */
function addGroup(groups: Groups, key: string, group: TovCommandInjectable): Groups {
    const entries = [...new Map(groups).set(key, group)]
    return new Map(entries.sort(([, a], [, b]) => (b.priority ?? 0) - (a.priority ?? 0)))
}

function removeGroup(groups: Groups, key: string): Groups {
    if (!groups.has(key)) return groups
    return new Map([...groups].filter(([other]) => other !== key))
}
