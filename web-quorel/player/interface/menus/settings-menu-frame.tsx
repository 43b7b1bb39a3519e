import type { ReactNode } from "react"
import { type PlayerControlIcon, VideoCoreControlButton } from "../buttons/control-button"
import { VideoCoreMenu } from "./menu"
import {
    PlayerMenuTitle,
    VideoCoreMenuSectionBody,
    VideoCoreMenuSubmenuBody,
    VideoCoreMenuSubSubmenuBody,
} from "./menu-parts"

interface SettingsMenuFrameProps {
    icons: PlayerControlIcon[]
    iconState?: string
    /**
     * The menu's top-level rows (`VideoCoreMenuOption`). While a section is open, its row renders the section instead.
     */
    options: ReactNode
    /**
     * The rows inside the sections (`VideoCoreMenuSubOption`). While a subsection is open, its row renders the
     * subsection instead.
     */
    children: ReactNode
}

/** The settings menu's structure, shared by VideoCore and MpvCore. */
export function SettingsMenuFrame({ icons, iconState = "default", options, children }: SettingsMenuFrameProps) {
    return (
        <VideoCoreMenu
            name="settings"
            trigger={<VideoCoreControlButton icons={icons} state={iconState} aria-label="Settings" />}
        >
            <VideoCoreMenuSectionBody>
                <PlayerMenuTitle>Settings</PlayerMenuTitle>
                {options}
            </VideoCoreMenuSectionBody>
            <VideoCoreMenuSubmenuBody>{options}</VideoCoreMenuSubmenuBody>
            <VideoCoreMenuSubSubmenuBody>{children}</VideoCoreMenuSubSubmenuBody>
        </VideoCoreMenu>
    )
}
