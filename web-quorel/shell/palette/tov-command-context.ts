/*
 * Carries the parsed input and the palette's actions to its sections and rows. Outside a provider,
 * they get an empty input and actions that do nothing.
 */
import { createContext, useContext } from "react"
import type { TovCommandContextValue } from "@/core/state/tov-command-injectables"
import { parseCommandInput } from "./parse-command-input"

const doNothing = () => {}

export const TovCommandContext = createContext<TovCommandContextValue>({
    input: "",
    setInput: doNothing,
    select: doNothing,
    command: parseCommandInput(""),
    router: { pathname: "" },
})

export function useTovCommandContext(): TovCommandContextValue {
    return useContext(TovCommandContext)
}
