import { cva, type VariantProps } from "class-variance-authority"
import { ChevronRight } from "lucide-react"
import {
    type ComponentProps,
    type ComponentType,
    createContext,
    type FocusEvent,
    type MouseEvent,
    type ReactNode,
    useContext,
    useState,
} from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { Disclosure, DisclosureContent, DisclosureItem, DisclosureTrigger } from "@/ui/layout/disclosure"
import { AppLink } from "@/ui/navigation/app-link"
import { Tooltip, type TooltipProps } from "@/ui/overlays/tooltip"

export const VERTICAL_MENU_STYLES = defineStyles({
    root: cva("UI-VerticalMenu__root flex flex-col gap-1"),
    item: cva(
        "UI-VerticalMenu__item group/menu-item relative flex w-full cursor-pointer select-none items-center rounded-lg font-medium text-muted transition-colors focus-ring hover:text-foreground data-[current=true]:bg-subtle data-[current=true]:text-foreground",
        {
            variants: {
                isSidebar: { true: "rounded-xl", false: "" },
                collapsed: { true: "justify-center", false: "" },
            },
        },
    ),
    itemContent: cva("UI-VerticalMenu__itemContent flex w-full min-w-0 items-center", {
        variants: {
            size: { sm: "h-8 px-3 text-sm", md: "h-10 px-3 text-sm", lg: "h-12 px-4 text-base" },
            collapsed: { true: "justify-center px-0", false: "" },
        },
        defaultVariants: { size: "md" },
    }),
    parentItem: cva("UI-VerticalMenu__parentItem group/menu-parent"),
    itemChevron: cva(
        "UI-VerticalMenu__itemChevron absolute shrink-0 transition-transform group-data-[state=open]/menu-parent:rotate-90 motion-reduce:transition-none",
        { variants: { collapsed: { true: "top-0 left-0 size-3", false: "right-3 size-4" } } },
    ),
    itemIcon: cva(
        "UI-VerticalMenu__itemIcon shrink-0 text-muted transition group-hover/menu-item:text-foreground group-data-[current=true]/menu-item:text-foreground",
        {
            variants: {
                size: { sm: "size-4", md: "size-5", lg: "size-6" },
                collapsed: { true: "", false: "mr-3" },
                isSidebar: {
                    true: "motion-safe:group-hover/menu-item:-rotate-2 motion-safe:group-hover/menu-item:scale-105",
                    false: "",
                },
            },
            defaultVariants: { size: "md" },
        },
    ),
    subContent: cva("UI-VerticalMenu__subContent border-b py-1"),
})

export interface VerticalMenuItem {
    id?: string
    name: string
    href?: string
    iconType?: ComponentType<{ className?: string }>
    iconClass?: string
    className?: string
    isCurrent?: boolean
    /** Shown after the name, such as a counter or a badge. */
    addon?: ReactNode
    /** Turns the item into a section that opens and closes. Its `href` is then ignored. */
    subContent?: ReactNode
    subContentOpen?: boolean
    onSubContentOpenChange?: (open: boolean) => void
    onClick?: (event: MouseEvent<HTMLElement>) => void
}

interface MenuHandlers {
    onLinkItemClick?: (event: MouseEvent<HTMLElement>) => void
    onAnyItemClick?: (event: MouseEvent<HTMLElement>) => void
}

/** Handlers and state that a menu passes to the menus inside its sections. */
const EnclosingMenuContext = createContext<MenuHandlers & { collapsed: boolean }>({ collapsed: false })

interface EntryLook {
    size?: VariantProps<typeof VERTICAL_MENU_STYLES.itemContent>["size"]
    /** Whether to hide the items' names, which then appear in tooltips. */
    collapsed?: boolean
    isSidebar?: boolean
    itemTooltipProps?: Partial<TooltipProps>
    itemClass?: string
    itemContentClass?: string
    itemIconClass?: string
    parentItemClass?: string
    itemChevronClass?: string
    subContentClass?: string
}

export type VerticalMenuProps = Omit<ComponentProps<"nav">, "children"> &
    EntryLook &
    MenuHandlers & { items: VerticalMenuItem[] }

export function VerticalMenu({
    items,
    size,
    collapsed,
    isSidebar = false,
    onLinkItemClick,
    onAnyItemClick,
    itemTooltipProps,
    itemClass,
    itemContentClass,
    itemIconClass,
    parentItemClass,
    itemChevronClass,
    subContentClass,
    className,
    ...rest
}: VerticalMenuProps) {
    const enclosing = useContext(EnclosingMenuContext)
    const look = {
        size,
        collapsed: collapsed ?? enclosing.collapsed,
        isSidebar,
        itemTooltipProps,
        itemClass,
        itemContentClass,
        itemIconClass,
        parentItemClass,
        itemChevronClass,
        subContentClass,
    }

    const press = (item: VerticalMenuItem, event: MouseEvent<HTMLElement>) => {
        if (item.href) {
            onLinkItemClick?.(event)
            enclosing.onLinkItemClick?.(event)
        }
        onAnyItemClick?.(event)
        enclosing.onAnyItemClick?.(event)
        item.onClick?.(event)
    }

    return (
        <EnclosingMenuContext value={{ onLinkItemClick, onAnyItemClick, collapsed: collapsed ?? false }}>
            <nav {...rest} className={cn(VERTICAL_MENU_STYLES.root(), className)}>
                {items.map((item, index) => {
                    const Entry = item.subContent ? MenuSection : MenuAction
                    return (
                        <Entry
                            // biome-ignore lint/suspicious/noArrayIndexKey: two items may have the same name
                            key={`${item.name} ${index}`}
                            item={item}
                            look={look}
                            onPress={(event) => press(item, event)}
                        />
                    )
                })}
            </nav>
        </EnclosingMenuContext>
    )
}

interface EntryProps {
    item: VerticalMenuItem
    look: EntryLook
    onPress: (event: MouseEvent<HTMLElement>) => void
}

function MenuAction({ item, look, onPress }: EntryProps) {
    const { entry, content } = useEntryParts(item, look)
    if (item.href) {
        return (
            <AppLink {...entry} href={item.href} data-vertical-menu-item-link={item.name} onClick={onPress}>
                {content}
            </AppLink>
        )
    }
    return (
        <button {...entry} type="button" data-vertical-menu-item-button={item.name} onClick={onPress}>
            {content}
        </button>
    )
}

const SECTION = "section"

function MenuSection({ item, look }: EntryProps) {
    const { entry, content } = useEntryParts(item, look)
    return (
        <Disclosure
            type="single"
            collapsible
            defaultValue={item.subContentOpen ? SECTION : undefined}
            onValueChange={(open) => item.onSubContentOpenChange?.(open === SECTION)}
        >
            <DisclosureItem value={SECTION}>
                <DisclosureTrigger>
                    <button
                        {...entry}
                        type="button"
                        aria-current={item.isCurrent ? "page" : undefined}
                        className={cn(entry.className, VERTICAL_MENU_STYLES.parentItem(), look.parentItemClass)}
                        onClick={item.onClick}
                    >
                        {content}
                        <ChevronRight
                            aria-hidden="true"
                            className={cn(
                                VERTICAL_MENU_STYLES.itemChevron({ collapsed: look.collapsed }),
                                look.itemChevronClass,
                            )}
                        />
                    </button>
                </DisclosureTrigger>
                <DisclosureContent
                    // Leaves space for the focus rings and badges of the items inside, which would otherwise be
                    // clipped.
                    contentContainerClass="-mx-1 px-1"
                    className={cn(VERTICAL_MENU_STYLES.subContent(), look.subContentClass)}
                >
                    {item.subContent}
                </DisclosureContent>
            </DisclosureItem>
        </Disclosure>
    )
}

/** Returns the props of an item's link or button, and its content. */
function useEntryParts(item: VerticalMenuItem, look: EntryLook) {
    const { size, collapsed, isSidebar } = look
    const { iconType: Icon, isCurrent = false } = item
    const [showsName, setShowsName] = useState(false)
    // While the menu is expanded, the tooltip stays closed and doesn't report when a hover ends. Without this reset, it
    // would open when the menu collapses.
    if (showsName && !collapsed) setShowsName(false)

    const content = (
        <div
            data-vertical-menu-item-id={item.id}
            data-vertical-menu-item={item.name}
            data-collapsed={collapsed}
            className={cn(VERTICAL_MENU_STYLES.itemContent({ size, collapsed }), look.itemContentClass, item.className)}
        >
            {Icon && (
                <Icon
                    aria-hidden="true"
                    data-current={isCurrent}
                    data-collapsed={collapsed}
                    className={cn(
                        VERTICAL_MENU_STYLES.itemIcon({ size, collapsed, isSidebar }),
                        look.itemIconClass,
                        item.iconClass,
                    )}
                />
            )}
            {collapsed ? <span role="img" aria-label={item.name} /> : <span className="truncate">{item.name}</span>}
            {item.addon}
        </div>
    )

    return {
        entry: {
            "data-current": isCurrent,
            className: cn(VERTICAL_MENU_STYLES.item({ isSidebar, collapsed }), look.itemClass),
            // Opens the tooltip for keyboard users. The tooltip can't do this itself, because its trigger is the
            // content, which never receives the focus.
            onFocus: (event: FocusEvent) => setShowsName(event.currentTarget.matches(":focus-visible")),
            onBlur: () => setShowsName(false),
        },
        // Expanded menus also render the tooltip, so that the content doesn't remount when the menu collapses.
        // Otherwise its badges couldn't animate to their new position.
        content: (
            <Tooltip
                side="right"
                {...look.itemTooltipProps}
                open={showsName && collapsed}
                onOpenChange={setShowsName}
                trigger={content}
            >
                {item.name}
            </Tooltip>
        ),
    }
}
