import { atom, useAtomValue, useSetAtom } from "jotai"
import type { ReactNode } from "react"
import { useMemo } from "react"

export interface ParsedCommand {
    /** Whether the input starts with "/". */
    isCommand: boolean
    /** The first word of the input without its first character, such as "search" for "/search frieren". */
    command: string
    args: string[]
}

/** State and functions of the command palette that its items can use. */
export interface TovCommandContextValue {
    input: string
    setInput: (input: string) => void
    /**
     * Runs the action and closes the palette. With `staysOpen`, clears the input instead, so that the user can type
     * more.
     */
    select: (action: () => void, options?: { staysOpen?: boolean }) => void
    command: ParsedCommand
    router: { pathname: string }
}

type InputMatch = "includes" | "startsWith"

type Situation = { ctx: TovCommandContextValue }

export interface TovCommandItem<Data = unknown> {
    /** Unique within its group. */
    id: string
    /** The item's text. If it starts with the input, the item matches regardless of `filter` and `showBasedOnInput`. */
    value: string
    /** Number of the episode or chapter. Typing exactly this number makes the item the best match. */
    number?: string
    /** Defaults to "Custom". */
    heading?: string
    /** Items with a higher priority come first under their heading. Defaults to 0. */
    priority?: number
    /** Replaces the plain text of the item. */
    render?: () => ReactNode
    /**
     * Whether the palette stays open after the user selects the item. Use this if the next step also takes place in the
     * palette.
     */
    staysOpen?: boolean
    onSelect: (situation: Situation) => void
    /** The item is hidden if this returns false. */
    shouldShow?: (situation: Situation) => boolean
    /** How `value` must match the input. If undefined, `value` doesn't need to match. */
    showBasedOnInput?: InputMatch
    /** Custom data for the group's `filter`. */
    data?: Data
}

/** A group of items that a screen adds to the command palette. */
export interface TovCommandInjectable<Data = unknown> {
    items: TovCommandItem<Data>[]
    /** Groups with a higher priority come first. Defaults to 0. */
    priority?: number
    /** If true, the group is also shown while the input starts with "/". */
    isCommand?: boolean
    /** The group is hidden if this returns false. */
    shouldShow?: (situation: Situation) => boolean
    filter?(candidate: { item: TovCommandItem<Data>; input: string }): boolean
    /** Applies to all items of the group. An item with its own `showBasedOnInput` must match both. */
    showBasedOnInput?: InputMatch
}

/** Groups of command palette items that screens have added, by key and in display order. */
export const tovCommandInjectablesAtom = atom<ReadonlyMap<string, TovCommandInjectable>>(new Map())

/**
 * Returns functions that add a group of items to the command palette and remove it. Call `inject` in an effect that
 * runs when the items change, and `remove` in its cleanup.
 */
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

/**
 * Adds a group, or replaces the one with the same key. A replaced group keeps its position among groups of the same
 * priority.
 */
function addGroup(groups: Groups, key: string, group: TovCommandInjectable): Groups {
    const entries = [...new Map(groups).set(key, group)]
    return new Map(entries.sort(([, a], [, b]) => (b.priority ?? 0) - (a.priority ?? 0)))
}

function removeGroup(groups: Groups, key: string): Groups {
    if (!groups.has(key)) return groups
    return new Map([...groups].filter(([other]) => other !== key))
}
