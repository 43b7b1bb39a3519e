import type { ReactNode } from "react"
import { type PlayerControlIcon, VideoCoreControlButton } from "../buttons/control-button"
import { VideoCoreMenu } from "./menu"
import { PlayerMenuBody, PlayerMenuTitle } from "./menu-parts"
import { type PlayerMenuChoice, VideoCoreMenuSelectOptions } from "./menu-select-options"

interface ChoiceMenuProps<Value> {
    name: string
    title: string
    icons: readonly PlayerControlIcon[]
    options: readonly PlayerMenuChoice<Value>[]
    value: Value | null | undefined
    onValueChange: (value: Value) => void
    /** Shown next to the title. */
    children?: ReactNode
}

/** A control bar button that opens a menu with a single list, such as the audio tracks. */
export function ChoiceMenu<Value extends string | number>({
    name,
    title,
    icons,
    children,
    ...choice
}: ChoiceMenuProps<Value>) {
    return (
        <VideoCoreMenu
            name={name}
            trigger={<VideoCoreControlButton icons={icons} state="default" aria-label={title} />}
        >
            <PlayerMenuTitle>
                {title}
                {children}
            </PlayerMenuTitle>
            <PlayerMenuBody>
                <div ref={showSelected}>
                    <VideoCoreMenuSelectOptions {...choice} />
                </div>
            </PlayerMenuBody>
        </VideoCoreMenu>
    )
}

/** Scrolls a list that has just opened to its selected option, which may be far down among many subtitle tracks. */
function showSelected(list: HTMLElement | null): void {
    list?.querySelector("[aria-pressed=true]")?.scrollIntoView({ block: "nearest" })
}
