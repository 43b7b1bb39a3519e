/*
 * Draws a radio group as a grid of cards. The group holds no selection itself: the caller passes
 * the value and gets the new one through onValueChange. Each option becomes a card that serves as
 * the label of its radio, so a click anywhere on the card selects it.
 */
import { Check, type LucideIcon } from "lucide-react"
import type { ReactNode } from "react"
import { RadioGroup } from "@/ui/fields/radio-group"
import { cn } from "@/ui/foundation/class-names"

export interface PlaybackChoice {
    /**
     * Must be unique within a group, because the selected card is found by comparing this with the
     * group's value.
     */
    value: string
    title: string
    description: string
    icon: LucideIcon
    preview: ReactNode
    badge?: ReactNode
    /**
     * Blocks this card alone, while the group's own flag is handed to the radio group as a whole.
     */
    disabled?: boolean
}

interface PlaybackChoiceGroupProps {
    label: string
    value: string
    options: PlaybackChoice[]
    /**
     * Receives a plain string, so callers with a narrower type must convert it.
     */
    onValueChange: (value: string) => void
    columns?: "two" | "three"
    disabled?: boolean
}

/** A choice of playback methods, each on a card with a preview. */
export function PlaybackChoiceGroup({
    label,
    value,
    options,
    onValueChange,
    columns = "three",
    disabled,
}: PlaybackChoiceGroupProps) {
    // The radios are hidden visually with sr-only but stay in the page for keyboards and screen
    // readers. As they can't be seen, the label draws the focus ring for them through the peer
    // class.
    return (
        <RadioGroup
            aria-label={label}
            value={value}
            onValueChange={onValueChange}
            disabled={disabled}
            options={options.map((choice) => ({
                value: choice.value,
                disabled: choice.disabled,
                label: <PlaybackChoiceCard choice={choice} selected={choice.value === value} />,
            }))}
            stackClass={cn(
                "grid gap-3 space-y-0",
                columns === "two" ? "max-w-2xl lg:grid-cols-2" : "max-w-5xl xl:grid-cols-3",
            )}
            itemContainerClass="block w-full"
            itemClass="sr-only"
            itemLabelClass="block h-full w-full cursor-pointer peer-focus-visible:focus-ring data-[disabled=true]:cursor-not-allowed data-[disabled=true]:opacity-55"
        />
    )
}

/**
 * Uses spans with block classes instead of divs, since an HTML label may contain only phrasing
 * content. Previews and badges placed in a card should follow this too.
 */
function PlaybackChoiceCard({ choice, selected }: { choice: PlaybackChoice; selected: boolean }) {
    // The icon is renamed with a capital letter because JSX treats lowercase tags as HTML
    // elements.
    const { title, description, icon: Icon, preview, badge } = choice
    return (
        <span
            className={cn(
                "block h-full overflow-hidden rounded-xl border bg-paper transition-colors hover:border-border-strong",
                selected && "border-brand/60 bg-brand-500/10 ring-1 ring-brand/60 hover:border-brand/60",
            )}
        >
            {preview}
            <span className="flex items-start gap-3 p-4">
                <span
                    className={cn(
                        "grid size-9 shrink-0 place-items-center rounded-lg bg-subtle text-muted",
                        selected && "bg-brand-500/20 text-brand",
                    )}
                >
                    <Icon aria-hidden="true" className="size-4" />
                </span>
                <span className="min-w-0 grow">
                    <span className="flex flex-wrap items-center gap-2 font-semibold text-sm">
                        {title} {badge}
                    </span>
                    <span className="block text-muted text-sm">{description}</span>
                </span>
                {selected && (
                    <span className="grid size-5 shrink-0 place-items-center rounded-full bg-brand-500 text-white">
                        <Check aria-hidden="true" className="size-3" />
                    </span>
                )}
            </span>
        </span>
    )
}
