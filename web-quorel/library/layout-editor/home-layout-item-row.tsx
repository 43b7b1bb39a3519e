import { Settings2, X } from "lucide-react"
import type { HomeItem } from "@/core/records/home-item"
import { IconButton } from "@/ui/feedback/button"
import { SortableHandle } from "@/ui/form/sortable-list"
import { cn } from "@/ui/foundation/class-names"
import { HOME_ITEM_DEFINITIONS } from "../home/home-item-definitions"
import type { KnownHomeItem } from "../home/home-layout"
import { HomeItemDescription } from "./home-item-description"
import { getHomeItemTitle } from "./home-item-texts"

interface HomeLayoutItemRowProps {
    item: KnownHomeItem
    index: number
    onRemove: (id: HomeItem["id"]) => void
    onEditOptions: (id: HomeItem["id"]) => void
    isUpdating: boolean
}

export function HomeLayoutItemRow({ item, index, onRemove, onEditOptions, isUpdating }: HomeLayoutItemRowProps) {
    const { kind, options } = HOME_ITEM_DEFINITIONS[item.type]
    const title = getHomeItemTitle(item)
    // The home screen shows headers only as the first item.
    const isHidden = index > 0 && kind.every((place) => place === "header")
    const lacksName = !item.options?.name && options?.some(({ name }) => name === "name")
    return (
        <div className={cn("flex select-none items-center gap-3 py-2.5 pr-2.5 pl-1.5", isHidden && "opacity-50")}>
            <SortableHandle label={`Move ${title}`} />
            <HomeItemDescription type={item.type} title={title} />
            <div className="flex shrink-0 gap-1">
                {options && (
                    <IconButton
                        aria-label={`Options of ${title}`}
                        intent={lacksName ? "primary-subtle" : "gray-basic"}
                        size="sm"
                        icon={<Settings2 />}
                        disabled={isUpdating}
                        className={cn(lacksName && "motion-safe:animate-bounce")}
                        onClick={() => onEditOptions(item.id)}
                    />
                )}
                <IconButton
                    aria-label={`Remove ${title}`}
                    intent="gray-basic"
                    size="sm"
                    icon={<X />}
                    disabled={isUpdating}
                    onClick={() => onRemove(item.id)}
                />
            </div>
        </div>
    )
}
