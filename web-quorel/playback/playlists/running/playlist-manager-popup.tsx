import { cva, type VariantProps } from "class-variance-authority"
import { ListVideo, X } from "lucide-react"
import { type ComponentProps, type ReactNode, useRef, useState } from "react"
import { CloseButton } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { publishHeight } from "@/ui/foundation/publish-height"
import { useHasBeen } from "@/ui/foundation/use-has-been"

const publishButtonHeight = publishHeight("--playlist-button-height")

const panelStyles = cva(
    // Covers the page in narrow windows, otherwise floats above its button.
    "surface-float invisible fixed inset-0 top-(--title-bar-height) flex flex-col overflow-hidden opacity-0 transition-[opacity,translate,visibility] duration-200 ease-settle data-[state=open]:visible data-[state=open]:opacity-100 sm:absolute sm:inset-auto sm:bottom-[calc(100%+10px)] sm:h-[min(80dvh,100dvh-var(--title-bar-height)-var(--lower-edge)-6.5rem)] sm:w-[90vw] sm:rounded-2xl sm:motion-safe:translate-y-5 sm:motion-safe:data-[state=open]:translate-y-0",
    {
        variants: {
            position: { "bottom-right": "sm:right-0", "bottom-left": "sm:left-0" },
            size: {
                sm: "sm:max-h-125 sm:max-w-sm",
                md: "sm:max-h-150 sm:max-w-md",
                lg: "sm:max-h-175 sm:max-w-lg",
                xl: "sm:max-h-200 sm:max-w-xl",
            },
        },
        defaultVariants: { position: "bottom-right", size: "md" },
    },
)

type PlaylistManagerPopupProps = ComponentProps<"div"> &
    VariantProps<typeof panelStyles> & {
        /** The icon of the button that opens the panel. */
        icon?: ReactNode
    }

/** A floating button in the window's corner, with the panel that it opens. */
export function PlaylistManagerPopup({
    position = "bottom-right",
    size,
    icon,
    className,
    children,
    ...rest
}: PlaylistManagerPopupProps) {
    const [isOpen, setOpen] = useState(false)
    const hasBeenOpen = useHasBeen(isOpen)
    const toggle = useRef<HTMLButtonElement>(null)
    const close = () => {
        setOpen(false)
        toggle.current?.focus()
    }
    return (
        // biome-ignore lint/a11y/noStaticElementInteractions: It only handles Escape from the controls inside.
        <div
            ref={publishButtonHeight}
            onKeyDown={({ key }) => key === "Escape" && isOpen && close()}
            {...rest}
            className={cn(
                "fixed bottom-(--lower-edge) z-panel mb-5",
                position === "bottom-left" ? "left-5" : "right-5",
                className,
            )}
        >
            <PlaylistManagerPopupToggle
                ref={toggle}
                icon={icon}
                isOpen={isOpen}
                toggleContainer={() => setOpen(!isOpen)}
            />
            <div inert={!isOpen} data-state={isOpen ? "open" : "closed"} className={panelStyles({ position, size })}>
                {hasBeenOpen && children}
                <CloseButton className="absolute top-3 right-3 sm:hidden" onClick={close} />
            </div>
        </div>
    )
}

type PlaylistManagerPopupToggleProps = ComponentProps<"button"> & {
    icon?: ReactNode
    isOpen: boolean
    toggleContainer: () => void
}

export function PlaylistManagerPopupToggle({
    icon = <ListVideo />,
    isOpen,
    toggleContainer,
    className,
    ...rest
}: PlaylistManagerPopupToggleProps) {
    return (
        <button
            type="button"
            aria-label="Playlist"
            aria-expanded={isOpen}
            {...rest}
            onClick={toggleContainer}
            className={cn(
                "surface-float flex size-14 cursor-pointer items-center justify-center rounded-full text-foreground transition-colors focus-ring hover:border-border-strong [&_svg]:size-6",
                className,
            )}
        >
            {isOpen ? <X /> : icon}
        </button>
    )
}
