import { useAtom, type WritableAtom } from "jotai"
import type { LucideIcon } from "lucide-react"
import { VideoCoreMenuOption } from "../menu-option"
import { VideoCoreMenuSelectOptions } from "../menu-select-options"
import { ON_OFF_OPTIONS } from "./on-off-options"

interface OnOffSectionProps {
    title: string
    icon: LucideIcon
    preferenceAtom: WritableAtom<boolean, [boolean], unknown>
}

/** A menu row with its own section for turning a preference on or off. */
export function OnOffSection({ title, icon, preferenceAtom }: OnOffSectionProps) {
    const [value, setValue] = useAtom(preferenceAtom)
    return (
        <VideoCoreMenuOption title={title} icon={icon} value={value ? "On" : "Off"}>
            <VideoCoreMenuSelectOptions
                options={ON_OFF_OPTIONS}
                value={value ? 1 : 0}
                onValueChange={(chosen: number) => setValue(chosen === 1)}
            />
        </VideoCoreMenuOption>
    )
}
