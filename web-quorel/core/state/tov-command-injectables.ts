import { atom, useAtomValue, useSetAtom } from "jotai"
import type { ReactNode } from "react"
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
    /** Closes the palette and runs the action. One that stays open is emptied, for more to be typed. */
    select: (action: () => void, options?: { staysOpen?: boolean }) => void
    command: ParsedCommand
    router: { pathname: string }
}

type InputMatch = "includes" | "startsWith"

type Situation = { ctx: TovCommandContextValue }

export interface TovCommandItem<Data = unknown> {
    /** Unique within its group. */
    id: string
    /** What the row says. Whatever its group compares with the input, it is also found by its beginning. */
    value: string
    /** Of the episode or chapter. Who types it means this row. */
    number?: string
    /** "Custom" when absent. */
    heading?: string
    /** Highest first within the heading; 0 when absent. */
    priority?: number
    /** In place of the plain text. */
    render?: () => ReactNode
    /** For a row after which one goes on in the palette. Any other closes it. */
    staysOpen?: boolean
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
