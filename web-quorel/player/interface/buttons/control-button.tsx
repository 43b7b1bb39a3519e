import type { ComponentProps, ComponentType } from "react"
import { cn } from "@/ui/foundation/class-names"
import { type PlayerLayoutProps, usePlayerLayout } from "../use-player-layout"

/** An icon and the button state in which it is shown. */
export type PlayerControlIcon = readonly [state: string, icon: ComponentType<{ className?: string }>]

export interface PlayerControlButtonProps extends PlayerLayoutProps, ComponentProps<"button"> {
    icons: readonly PlayerControlIcon[]
    /** The state whose icon is shown. */
    state: string
    iconClass?: string
}

/** A control bar button. Passes its other props to the `<button>`, including those that menus add to their trigger. */
export function PlayerControlButton({
    icons,
    state,
    iconClass,
    isMobile,
    isMiniPlayer,
    className,
    children,
    ...rest
}: PlayerControlButtonProps) {
    return (
        <button
            type="button"
            {...rest}
            data-vc-element="control-button"
            data-vc-state={state}
            className={cn(
                "vc-control-button relative grid shrink-0 cursor-pointer place-items-center rounded-lg text-white transition-opacity focus-ring",
                isMiniPlayer ? "size-7 text-2xl" : isMobile ? "size-10 text-2xl" : "size-12 text-3xl",
                !isMobile && "hover:opacity-70",
                className,
            )}
        >
            {icons.map(([iconState, Icon]) => (
                <span
                    key={iconState}
                    data-vc-element="control-button-icon"
                    data-vc-state={iconState}
                    className={cn(
                        "vc-control-button-icon col-start-1 row-start-1 transition",
                        iconState !== state && "invisible translate-y-2.5 opacity-0 motion-reduce:translate-y-0",
                        iconClass,
                    )}
                >
                    <Icon />
                </span>
            ))}
            {children}
        </button>
    )
}

export type VideoCoreControlButtonProps = Omit<PlayerControlButtonProps, keyof PlayerLayoutProps>

export function VideoCoreControlButton(props: VideoCoreControlButtonProps) {
    return <PlayerControlButton {...props} {...usePlayerLayout()} />
}
