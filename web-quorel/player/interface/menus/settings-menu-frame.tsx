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
    /** The rows, which draw their own section once it is open. */
    options: ReactNode
    /** What opens within a section. */
    children: ReactNode
}

/** The settings' menu of either player. */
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
